import { expect, test } from 'vitest';

import { createAppIntl } from '#/rules/intl';
import type { LocaleKeys } from '#/rules/locales';

import { installFormatters } from './formatters';

// Missing in the phone's engine.
for (const name of ['DisplayNames', 'ListFormat', 'Locale', 'PluralRules', 'RelativeTimeFormat']) {
  Reflect.deleteProperty(Intl, name);
}
Reflect.deleteProperty(Intl.NumberFormat.prototype, 'formatRange');

test.each<[LocaleKeys, string]>([
  ['ar', '\u200f1,234.50 € | two | أمس | 1 و2 | ألمانيا'],
  ['cs', '1 234,50 € | few | včera | 1 a 2 | Německo'],
  ['de', '1.234,50 € | other | gestern | 1 und 2 | Deutschland'],
  ['en', '€1,234.50 | other | yesterday | 1 and 2 | Germany'],
  ['en-GB', '€1,234.50 | other | yesterday | 1 and 2 | Germany'],
  ['es', '1234,50 € | other | ayer | 1 y 2 | Alemania'],
  ['fr', '1 234,50 € | other | hier | 1 et 2 | Allemagne'],
  ['ko', '€1,234.50 | other | 어제 | 1 및 2 | 독일'],
  ['pt', '€ 1.234,50 | other | ontem | 1 e 2 | Alemanha'],
  ['ru', '1 234,50 € | few | вчера | 1 и 2 | Германия'],
  ['uk', '1 234,50 EUR | few | учора | 1 і 2 | Німеччина'],
])('"%s" formats prices, plurals, days, lists and countries', async (locale, texts) => {
  await installFormatters(locale);
  const intl = createAppIntl({ locale });
  const formatted = [
    intl.formatNumber(1234.5, { style: 'currency', currency: 'EUR' }),
    intl.formatPlural(2),
    intl.formatRelativeTime(-1, 'day', { numeric: 'auto' }),
    intl.formatList(['1', '2']),
    intl.formatDisplayName('DE', { type: 'region' }),
  ];
  expect(formatted.join(' | ').replace(/[\u00a0\u202f]/g, ' ')).toBe(texts);
});
