import { expect, test } from 'vitest';

import { formatSize } from './byte-size.ts';

test.each([
  [0, '0 B'],
  [1023, '1023 B'],
  [1024, '1 KB'],
  [1536, '1 KB'],
  [1024 ** 2 - 1, '1023 KB'],
  [1024 ** 2, '1 MB'],
  [5 * 1024 ** 3, '5120 MB'],
])('%i bytes are %s', (size, text) => {
  expect(formatSize(size)).toBe(text);
});
