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
