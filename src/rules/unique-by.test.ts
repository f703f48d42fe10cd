import { expect, test } from 'vitest';

import { uniqueBy } from './unique-by';

test('a duplicate on a stale page is dropped for the one on a newer page', () => {
  const post = { id: '7', likes: 2 };
  const other = { id: '8', likes: 0 };
  expect(uniqueBy([post, other, { ...post, likes: 1 }], ({ id }) => id)).toEqual([post, other]);
});
