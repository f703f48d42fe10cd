import { expect, test } from 'vitest';

import { chooseLocale } from './locales.ts';

test.each([
  [['en-GB'], 'en-GB'],
  [['en-GB-u-fw-mon-mu-celsius'], 'en-GB'],
  [['en-US', 'en-GB'], 'en'],
  [['pt-BR', 'de-DE'], 'pt'],
  [['zh-Hans-CN', 'de-DE'], 'de'],
  [['uk-UA'], 'uk'],
  [['ja-JP'], 'en'],
  [[], 'en'],
])('a phone in %j shows the app in %s', (deviceTags, locale) => {
  expect(chooseLocale(deviceTags)).toBe(locale);
});
