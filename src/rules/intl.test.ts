import { expect, test } from 'vitest';

import { createAppIntl, splitMessage } from './intl.ts';

test.each([
  ['ar', '25 Broadway', '\u206825 Broadway\u2069'],
  ['ar', 'Acme Inc.', '\u2068Acme Inc.\u2069'],
  ['ar', 'Desk 27', 'Desk 27'],
  ['ar', '25 شارع النيل', '25 شارع النيل'],
  ['ar', '\u200f12.00\u00a0PLN', '\u200f12.00\u00a0PLN'],
  ['cs', '25 Broadway', '25 Broadway'],
])('in %s a text that names %j keeps the order of its words', (locale, name, shown) => {
  const intl = createAppIntl({ locale, messages: { visit: splitMessage('زيارة إلى {name}') } });
  expect(intl.formatMessage({ id: 'visit', defaultMessage: 'Visit to {name}' }, { name })).toBe(
    `زيارة إلى ${shown}`,
  );
});

test.each([
  ['ar', /1:30\u00a0م$/],
  ['ru', /2027\u00a0г\.,/],
  ['uk', /2027\u00a0р\.,/],
])('a date in %s never breaks before its last letters', (locale, text) => {
  const options = { dateStyle: 'medium', timeStyle: 'short', hour12: true } as const;
  expect(createAppIntl({ locale }).formatDate(new Date(2027, 2, 12, 13, 30), options)).toMatch(text);
});
