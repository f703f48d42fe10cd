import { expect, test } from 'vitest';

import { uniqueBy } from './unique-by';

test('the copy on a newer page covers the one on a page that could not be asked for again', () => {
  const post = { id: '7', likes: 2 };
  const other = { id: '8', likes: 0 };
  expect(uniqueBy([post, other, { ...post, likes: 1 }], ({ id }) => id)).toEqual([post, other]);
});
