import { expect, test } from 'vitest';

import { createAppIntl } from './intl.ts';
import { pluralText } from './plurals.ts';

const messages = {
  one: { id: 'form-one', defaultMessage: 'one' },
  few: { id: 'form-few', defaultMessage: 'few' },
  other: { id: 'form-other', defaultMessage: 'other' },
};

test.each([
  ['en', { one: [1], few: [], other: [0, 2, 5, 11, 21] }],
  ['en-GB', { one: [1], few: [], other: [0, 2] }],
  ['ar', { one: [1], few: [3, 10, 103, 110], other: [0, 2, 11, 21, 99, 100, 102, 111] }],
  ['cs', { one: [1], few: [2, 3, 4], other: [0, 1.5, 5, 11, 21] }],
  ['de', { one: [1], few: [], other: [0, 1.5, 2, 5, 21] }],
  ['es', { one: [1], few: [], other: [0, 2, 5, 1_000_000] }],
  ['fr', { one: [0, 1], few: [], other: [2, 5, 21] }],
  ['ko', { one: [], few: [], other: [0, 1, 2, 21] }],
  ['pt', { one: [0, 1], few: [], other: [2, 3, 21, 1_000_000] }],
  ['ru', { one: [1, 21, 101], few: [2, 4, 22], other: [0, 1.5, 5, 11, 12, 14, 20, 25, 111] }],
  ['uk', { one: [1, 21, 101], few: [2, 4, 22], other: [0, 1.5, 5, 11, 12, 14, 20, 25, 111] }],
])('counts pick the right plural form in "%s"', (locale, forms) => {
  const intl = createAppIntl({ locale });
  for (const [form, counts] of Object.entries(forms)) {
    for (const count of counts) expect([count, pluralText(intl, count, messages)]).toEqual([count, form]);
  }
});

test('messages without a form for the count use "other"', () => {
  const { few, other } = messages;
  expect(pluralText(createAppIntl({ locale: 'uk' }), 21, { few, other })).toBe('other');
  expect(pluralText(createAppIntl({ locale: 'cs' }), 3, { one: messages.one, other })).toBe('other');
});
