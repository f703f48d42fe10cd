import { expect, test } from 'vitest';

import { createAppIntl } from './intl.ts';
import { joinTexts } from './punctuation.ts';

test.each([
  ['en', ['Desk 4', undefined, '2 seats'], 'Desk 4, 2 seats'],
  ['ar', ['Desk 4', undefined, '2 مقاعد'], '\u200fDesk 4،\u200f 2 مقاعد'],
  ['ar', [undefined, 'Desk 4'], 'Desk 4'],
])('in %s, joining %j keeps each text together', (locale, texts, joined) => {
  expect(joinTexts(createAppIntl({ locale }), texts)).toBe(joined);
});
