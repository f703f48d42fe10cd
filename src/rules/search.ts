import Fuse, { type FuseIndex, type IFuseOptions } from 'fuse.js';

import { diacritics } from './diacritics.ts';
import { transliterationPairs } from './transliteration-table.ts';

/**
 * Makes the search over one kind of list, from the texts to look in:
 *
 *     const searchPlaces = listSearch<Place>({ title: (place) => place.title });
 *     const found = searchPlaces(places, query);
 *
 * The first word must stand in a text as typed, further words may differ a little. Accents, letter case and
 * alphabets don't matter. An empty query lists everything. The texts are read once for each list, since that
 * takes a phone longer than the search: make the search outside components, and pass the same list while the
 * member types.
 */
export function listSearch<Item>(fields: Record<string, (item: Item) => string | null | undefined>) {
  const keys = Object.entries(fields).map(([name, read]) => ({
    name,
    getFn: (item: Item) => transliterate(read(item) ?? ''),
  }));
  const indexes = new WeakMap<readonly Item[], FuseIndex<Item>>();
  return (list: readonly Item[], query: string): readonly Item[] => {
    const searchKey = transliterate(query).trim();
    if (searchKey === '') return list;
    const index = indexes.get(list) ?? Fuse.createIndex(keys, list);
    indexes.set(list, index);
    return getFuse(list, { keys }, index)
      .search(`'${searchKey}`)
      .map(({ item }) => item);
  };
}

/** The fuzzy searcher that every search of the app uses. */
export function getFuse<Item>(
  list: readonly Item[],
  options?: IFuseOptions<Item>,
  index?: FuseIndex<Item>,
): Fuse<Item> {
  const fixed = { ignoreLocation: true, shouldSort: false, threshold: 0.4, useExtendedSearch: true };
  return new Fuse(list, { ...fixed, ...options }, index);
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

/** Matches every `from` of the pairs; if several fit, the first listed. */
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

// Most texts need no change: printable ASCII without "^" and "`". In others, only the remaining characters
// are searched, because the phone's engine is slow wherever it tries `pattern`.
const isPlain = /^[ -\]_a-~]*$/;
const oddLetters = /[^ -\]_a-~]+/g;
