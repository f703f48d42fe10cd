import { expect, test } from 'vitest';

import { getCountryCodeSorted } from './countries.ts';
import { createAppIntl } from './intl.ts';
import {
  isCreditBalanceValid,
  isEmailEmptyOrValid,
  isEmailFilledAndValid,
  isMobilePhoneNumberEmptyOrValid,
} from './validators.ts';

test.each([
  ['anna@example.com', true],
  [' Anna.Berg+desk@Mail.Example.COM ', true],
  ["o'neil@müller.example", true],
  ['anna', false],
  ['anna@localhost', false],
  ['anna@example.c', false],
  ['ännä@example.com', false],
  ['anna..berg@example.com', false],
  ['anna@-example.com', false],
  ['anna berg@example.com', false],
  ['anna@example.com, carl@example.com', false],
  [`${'a'.repeat(65)}@example.com`, false],
])('the e-mail address %j is valid: %s', (email, isValid) => {
  expect(isEmailFilledAndValid(email)).toBe(isValid);
});

test('only an optional e-mail field may be blank', () => {
  expect([undefined, '', ' '].map(isEmailEmptyOrValid)).toEqual([true, true, true]);
  expect([undefined, '', ' '].map(isEmailFilledAndValid)).toEqual([false, false, false]);
  expect(isEmailEmptyOrValid('anna')).toBe(false);
});

test.each([
  ['', true],
  [' +49 30 901820 ', true],
  ['030 901820', false],
  ['+49 1', false],
  ['+49 30 901820 or 901821', false],
])('the phone number %j is valid: %s', (phoneNumber, isValid) => {
  expect(isMobilePhoneNumberEmptyOrValid(phoneNumber)).toBe(isValid);
});

test('only a scheduled payment may leave a balance below zero', () => {
  expect(isCreditBalanceValid(0)).toBe(true);
  expect(isCreditBalanceValid(-0.5)).toBe(false);
  expect(isCreditBalanceValid(Number.NaN)).toBe(false);
  expect(isCreditBalanceValid(-100, '2025-07-01T00:00:00Z')).toBe(true);
});

test('countries are named in the interface language and sorted as people read', () => {
  const english = getCountryCodeSorted(createAppIntl({ locale: 'en' }));
  expect(new Set(english.map(({ id }) => id)).size).toBe(249);
  expect(english.slice(0, 3).map(({ label }) => label)).toEqual(['Afghanistan', 'Åland Islands', 'Albania']);
  const german = getCountryCodeSorted(createAppIntl({ locale: 'de' }));
  expect(german).toContainEqual({ id: 'DE', label: 'Deutschland' });
});
