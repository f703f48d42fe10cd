import { expect, test } from 'vitest';

import { getTextWithMentionsByUserId, slugify } from './mentions';

test.each([
  ["Anna-Maria O'Neil & Co", 'anna-maria-o-neil-and-co'],
  ['Zoë Щукина', 'zoe-shchukina'],
  ['지우 이', ''],
])('%s is mentioned as "%s"', (name, slug) => expect(slugify(name)).toBe(slug));

test('mentions are sent by id, and nothing else that looks like one', () => {
  const mentions = [
    { id: '7', slug: 'ann' },
    { id: '9', slug: 'ann-lee' },
  ];
  const text = '@ann-lee and @ann, not joe@ann-lee.com, @anna or https://a.example/@ann';
  expect(getTextWithMentionsByUserId({ mentions, text })).toBe(
    text.replace('@ann-lee', '@9').replace('@ann,', '@7,'),
  );
});
