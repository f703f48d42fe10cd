import { expect, test } from 'vitest';

import {
  addPreview,
  dismissPreview,
  updatePreviews,
  getOgActive,
  isOgScraping,
  createPreviews,
} from './link-previews';

const [first, second] = ['https://first.example/a', 'www.second.example'];
const text = `Read ${first}, then ${second}.`;

test('the preview is that of the first link not dismissed, even if its page fails', () => {
  const found = updatePreviews(createPreviews(null), text);
  expect(found.newUrls).toEqual([first, second]);
  expect(isOgScraping(found.previews)).toBe(true);

  const withSecond = addPreview(found.previews, second, { url: second });
  const answered = addPreview(withSecond, first, undefined);
  expect(isOgScraping(answered)).toBe(false);
  expect(getOgActive(answered)?.data).toBeUndefined();
  expect(getOgActive(dismissPreview(answered, first))?.data).toEqual({ url: second });
});

test('the data of a link is kept while the text has the link', () => {
  const closed = dismissPreview(createPreviews({ url: first }), first);
  const longer = updatePreviews(closed, text);
  expect(longer.newUrls).toEqual([second]);
  expect(getOgActive(longer.previews)?.key).toBe(second);

  const shorter = updatePreviews(longer.previews, `Read ${first}.`).previews;
  expect(addPreview(shorter, second, { url: second })).toEqual(shorter);
  const { newUrls, previews } = updatePreviews(updatePreviews(shorter, '').previews, text);
  expect(newUrls).toEqual([first, second]);
  expect(getOgActive(previews)?.key).toBe(first);
});
