import Fuse, { type FuseIndex, type IFuseOptions } from 'fuse.js';

import { diacritics } from './diacritics.ts';
import { transliterationPairs } from './transliteration-table.ts';

/**
 * Call this outside components, and search the same list object while the member types: its texts are read
 * only the first time, which takes a phone longer than the search itself.
 *
 * The first word must stand in a text as typed; further words may differ a little.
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

export function getFuse<Item>(
  list: readonly Item[],
  options?: IFuseOptions<Item>,
  index?: FuseIndex<Item>,
): Fuse<Item> {
  const fixed = { ignoreLocation: true, shouldSort: false, threshold: 0.4, useExtendedSearch: true };
  return new Fuse(list, { ...fixed, ...options }, index);
}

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

// Printable ASCII needs no change, except "^" and "`". Only runs of other characters are searched, since
// `pattern` is slow in the phone's engine.
const isPlain = /^[ -\]_a-~]*$/;
const oddLetters = /[^ -\]_a-~]+/g;
