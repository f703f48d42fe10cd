import { expect, test } from 'vitest';

import { getShapeAttributes } from './shape-attributes.ts';

test('only plain attributes of a shape reach React', () => {
  const attributes = { d: 'M0 0h9', strokeWidth: 2, 'stroke-linecap': 'round', opacity: 0 };
  const others = {
    key: 'a',
    ref: 'a',
    children: 'a',
    style: 'a',
    onClick: 'a',
    dangerouslySetInnerHTML: { __html: '<script>' },
    transform: { a: 1 },
  };
  expect(getShapeAttributes({ ...attributes, ...others })).toEqual(attributes);
  expect(getShapeAttributes(undefined)).toEqual({});
});
