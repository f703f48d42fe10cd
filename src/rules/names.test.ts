import { expect, test } from 'vitest';

import { createAppIntl } from './intl.ts';
import {
  formatName,
  formatUserName,
  getUserFullNameWithCompanyName,
  getUserLabel,
  isStringTrimmedEmpty,
} from './names.ts';

const intl = createAppIntl({ locale: 'en' });

test.each([
  ['Taro', 'Yamada', 'Taro Yamada'],
  ['太郎', '山田', '山田太郎'],
  ['太郎', 'Smith', '太郎Smith'],
  ['John', '山田', '山田John'],
  ['민수', '김', '민수 김'],
  ['Ann', '\u{20000}', '\u{20000}Ann'],
  [' Anna ', null, 'Anna'],
  ['  ', 'Kim', 'Kim'],
  [undefined, '\u3000', ''],
])('the name %j with the surname %j is written %j', (name, surname, text) => {
  expect(formatName(name, surname)).toBe(text);
});

test('a field of white space alone is blank, a number is not', () => {
  expect([undefined, null, '', ' \t\u00A0\u3000'].every(isStringTrimmedEmpty)).toBe(true);
  expect(isStringTrimmedEmpty(0)).toBe(false);
});

test('people without a name to show get a placeholder', () => {
  const restricted = { name: 'Anna', restricted: true };
  const deleted = { ...restricted, deleteDate: '2025-01-01T00:00:00Z' };
  const nameless = { name: ' ', surname: null };
  const people = [undefined, deleted, restricted, nameless];
  const photoUrl = 'https://example.com/a.png';
  expect(people.map((user) => getUserLabel({ intl, user: user && { ...user, photoUrl } }))).toEqual([
    { label: 'User' },
    { label: 'Deleted user', photoUrl },
    { label: 'Unavailable user', photoUrl },
    { label: 'No name', photoUrl },
  ]);
  expect(formatUserName(nameless)).toBeUndefined();
});

test('the company stands behind the name unless its title is blank', () => {
  const user = { name: 'Anna', surname: 'Berg' };
  const nameAt = (title: string) => getUserFullNameWithCompanyName({ intl, user, company: { title } });
  expect(nameAt(' Acme ')).toBe('Anna Berg (Acme)');
  expect(nameAt(' ')).toBe('Anna Berg');
});
