import { expect, test } from 'vitest';

import { getBrandBackground } from './brand-background.ts';

test.each([
  ['#8c4a1f', '#3A2', { top: '#8c4a1f', bottom: '#3A2' }],
  ['#8c4a1f', null, undefined],
  ['#8c4a1f', '', undefined],
  // The home's colour scheme would throw on the first, and read the second as black.
  ['#8c4a1', '#3a2233', undefined],
  ['orange', '#3a2233', undefined],
  ['#8c4a1f; --x', '#3a2233', undefined],
])('a network with %s and %s has the background %o', (top, bottom, expected) => {
  const network = { themeBackgroundColorTop: top, themeBackgroundColorBottom: bottom };
  expect(getBrandBackground(network)).toEqual(expected);
});
