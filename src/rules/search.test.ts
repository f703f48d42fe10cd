import { expect, test, vi } from 'vitest';

import { diacritics } from './diacritics.ts';
import { getReplaceMapping, getReplaceRegExp, listSearch, transliterate } from './search.ts';

test.each([
  ['Café', 'Cafe'],
  ['Cafe\u0301', 'Cafe'],
  ['Łódź, Đà Nẵng, Straße', 'Lodz, Da Nang, Strasse'],
  ['Юлия Щукина', 'Yuliya Shchukina'],
  ['Ευάγγελος', 'Evangelos'],
  ['أحمد', 'ahmd'],
  ['김민수 山田', '김민수 山田'],
  ['𝗬𝗼𝗴𝗮 𝓬𝓵𝓪𝓼𝓼', 'Yoga class'],
  ['^a´·ー', 'a'],
  ['', ''],
  [undefined, undefined],
  [7, 7],
])('the search key of %j is %j', (text, key) => {
  expect(transliterate(text)).toBe(key);
});

test('the marks that are removed are those of Unicode 16, whatever the engine knows', () => {
  let count = 0;
  for (let code = 0; code <= 0x10ffff; code += 1) {
    if (String.fromCodePoint(code).replace(diacritics, '') === '') count += 1;
  }
  expect(count).toBe(1178);
});

test('the first matching pair is used, and its result is not replaced again', () => {
  const pairs = [
    ['a', 'b'],
    ['ab', 'x'],
    ['b', 'c'],
    ['.', '!'],
  ] as const;
  const mapping = getReplaceMapping(pairs);
  expect('ab.'.replace(getReplaceRegExp(pairs), (from) => mapping.get(from)!)).toBe('bc!');
});

const places = [
  { title: 'Tea house', about: 'Quiet, with a garden' },
  { title: 'Café au lait', about: 'Coffee and cake' },
  { title: 'Garden cafe', about: 'Open in summer' },
];
const searchPlaces = listSearch<(typeof places)[number]>({
  title: (place) => place.title,
  about: (place) => place.about,
});

test.each([
  ['cafe', [1, 2]],
  [' CAFÉ ', [1, 2]],
  ['garden', [0, 2]],
  ['cafe lair', [1]],
  ['cafe coffee', []],
  ['cake|summer', [1, 2]],
  ['caffe', []],
  ['  ', [0, 1, 2]],
  ['´', [0, 1, 2]],
])('the search for %j finds %j, in the order of the list', (query, found) => {
  expect(searchPlaces(places, query)).toEqual(found.map((index) => places[index]));
});

test('the texts of a list are read once, not at every keystroke', () => {
  const read = vi.fn(({ title }: { title: string }) => title);
  const search = listSearch({ title: read });
  search(places, 'tea');
  expect(read).toHaveBeenCalledTimes(places.length);
  expect(search(places, 'caf')).toEqual([places[1], places[2]]);
  expect(read).toHaveBeenCalledTimes(places.length);
  expect(search([{ title: 'New cafe' }], 'caf')).toEqual([{ title: 'New cafe' }]);
});
