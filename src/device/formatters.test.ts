import { beforeAll, expect, test } from 'vitest';

import { createAppIntl } from '#/rules/intl';
import type { LocaleKeys } from '#/rules/locales';

import { installFormatters } from './formatters';

// The phone's engine has formatters for dates and plain numbers alone.
beforeAll(() => {
  for (const name of ['DisplayNames', 'ListFormat', 'Locale', 'PluralRules', 'RelativeTimeFormat']) {
    Reflect.deleteProperty(Intl, name);
  }
});

test.each<[LocaleKeys, string[]]>([
  ['en-GB', ['other', '£1,234.50', 'yesterday', 'Germany']],
  ['ru', ['few', '1 234,50 £', 'вчера', 'Германия']],
  ['ar', ['two', '1,234.50 UK£', 'أمس', 'ألمانيا']],
])('texts in "%s" on the phone', async (locale, texts) => {
  await installFormatters(locale);
  const intl = createAppIntl({ locale });
  expect([
    intl.formatPlural(2),
    intl.formatNumber(1234.5, { style: 'currency', currency: 'GBP' }).replace(/\p{Z}/gu, ' ').replace(/\p{Cf}/gu, ''),
    intl.formatRelativeTime(-1, 'day', { numeric: 'auto' }),
    intl.formatDisplayName('DE', { type: 'region' }),
  ]).toEqual(texts);
});
