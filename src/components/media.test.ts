import { expect, test } from 'vitest';

import {
  getBackgroundColor,
  getFirstLetterToUpper,
  getVideoMimeForBrowser,
  isImageWithHeightAndWidth,
  isVideoMime,
  resizeImage,
} from './media';

test.each([
  ['Anna', 5, 'A'],
  ['anna', 5, 'A'],
  ['', 0, ''],
  ['@anna', 4, 'A'],
  ['Оля', 4, 'О'],
  ['---', 3, ''],
  [' x', 2, ' '],
  ['ßa', 5, 'SS'],
  ['\\o', 2, '\\'],
  ['🦊 Fox', 2, '🦊'],
])('%j gets the colour %i and the initial %j', (label, color, initial) => {
  expect(getBackgroundColor({ colors: ['0', '1', '2', '3', '4', '5'], label })).toBe(String(color));
  expect(getFirstLetterToUpper(label)).toBe(initial);
});

test.each([
  [400, 200, 100, 50],
  [200, 400, 50, 100],
  [10, 10, 100, 100],
])('a picture of %i x %i fits a box of 100 as %i x %i', (width, height, fittedWidth, fittedHeight) => {
  expect(resizeImage({ width, height }, { width: 100, height: 100 })).toEqual({
    width: fittedWidth,
    height: fittedHeight,
  });
});

test('media types and sizes are recognised', () => {
  expect(isVideoMime('video/mp4')).toBe(true);
  expect(isVideoMime('video/')).toBe(false);
  expect(isVideoMime(undefined)).toBe(false);
  expect(isImageWithHeightAndWidth({ mime: 'image/png', width: 0, height: 10 })).toBe(true);
  expect(isImageWithHeightAndWidth({ mime: 'image/png', width: 10 })).toBe(false);
  expect(getVideoMimeForBrowser('video/quicktime')).toBe('video/mp4');
  expect(getVideoMimeForBrowser('video/mp4')).toBe('video/mp4');
});
