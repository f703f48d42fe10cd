import Fuse, { type IFuseOptions } from 'fuse.js';

import { diacritics } from './diacritics.ts';
import { transliterationPairs } from './transliteration-table.ts';

/**
 * Makes the search over one kind of list, from the texts to look in:
 *
 *     const searchPlaces = listSearch<Place>({ title: (place) => place.title });
 *     const found = searchPlaces(places, query);
 *
 * The first word must stand in a text as typed, further words may differ a little. Accents, letter case and
 * alphabets don't matter. An empty query lists everything. What is read from a list is kept as long as the
 * list is, so make the search outside of components and hand it the same list at every keystroke.
 */
export function listSearch<Item>(fields: Record<string, (item: Item) => string | null | undefined>) {
  type Entry = { item: Item; text: string };
  const entriesOfLists = new WeakMap<readonly Item[], Entry[]>();

  function getEntries(list: readonly Item[]): Entry[] {
    let entries = entriesOfLists.get(list);
    if (!entries) {
      entries = [];
      for (const item of list) {
        for (const read of Object.values(fields)) {
          const text = read(item);
          if (text) entries.push({ item, text: transliterate(text).toLowerCase() });
        }
      }
      entriesOfLists.set(list, entries);
    }
    return entries;
  }

  return (list: readonly Item[], query: string): readonly Item[] => {
    const searchKey = transliterate(query).trim().toLowerCase();
    if (searchKey === '') return list;

    // The fuzzy searcher is slow on long lists, so it gets only what contains the first word. With
    // alternatives (a|b) and quoted phrases there is no first word.
    const [firstWord = '', ...words] = /["|]/.test(searchKey) ? ['', ''] : searchKey.split(/\s+/);
    let found = getEntries(list).filter(({ text }) => text.includes(firstWord));
    if (words.length > 0) {
      const searcher = getFuse(found.map(({ text }) => text));
      found = searcher.search(`'${searchKey}`).map(({ refIndex }) => found[refIndex]!);
    }
    return [...new Set(found.map(({ item }) => item))];
  };
}

/** The fuzzy searcher that every search of the app uses. */
export function getFuse<Item>(list: readonly Item[], options?: IFuseOptions<Item>): Fuse<Item> {
  return new Fuse(list, {
    ignoreLocation: true,
    shouldSort: false,
    threshold: 0.4,
    useExtendedSearch: true,
    ...options,
  });
}

/** The search key of a text: "Café" gives "Cafe", "Щукин" gives "Shchukin". */
export function transliterate<Value>(text: Value): Value {
  if (typeof text !== 'string' || isPlain.test(text)) return text;
  return text
    .normalize('NFC')
    .replace(oddLetters, (run) => run.replace(pattern, (from) => mapping.get(from) ?? from))
    .normalize('NFD')
    .replace(diacritics, '')
    .normalize('NFC') as Value & string;
}

type Pairs = readonly (readonly [from: string, to: string])[];

export function getReplaceMapping(pairs: Pairs): Map<string, string> {
  return new Map(pairs);
}

/** Finds every `from` of the pairs; where several fit, the first in the list. */
export function getReplaceRegExp(pairs: Pairs): RegExp {
  const alternatives = pairs.map(([from]) => Array.from(from, escapeCharacter).join('')).join('|');
  // The phone's engine tries alternatives one after the other, so single letters in a row become one set.
  const letters = /(?<![^|])(\\u\{\w+\}\|)+\\u\{\w+\}(?![^|])/g;
  return new RegExp(
    alternatives.replace(letters, (run) => `[${run.replaceAll('|', '')}]`),
    'gu',
  );
}

function escapeCharacter(character: string): string {
  return `\\u{${character.codePointAt(0)!.toString(16)}}`;
}

const mapping = getReplaceMapping(transliterationPairs);
const pattern = getReplaceRegExp(transliterationPairs);

// Most texts have nothing to change: printable ASCII without the two accents in it, "^" and "`". In the others only
// the rest is looked at, because the phone's engine takes long at every place where it tries the pattern.
const isPlain = /^[ -\]_a-~]*$/;
const oddLetters = /[^ -\]_a-~]+/g;
