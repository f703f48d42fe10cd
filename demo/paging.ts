import { compareTexts } from '../src/rules/text-order.ts';
import type { Call } from './family.ts';
import { Refusal } from './refusals.ts';

type Options<Item> = {
  /** The sort key of an item, which must be unique. */
  by: (item: Item) => string;
  newestFirst?: boolean;
  size?: number;
};

/**
 * The cursor names the last item sent, not a position: nothing is sent twice when items come or go between
 * two pages.
 */
export function page<Item, Key extends string, Shown = Item>(
  c: Call,
  key: Key,
  items: readonly Item[],
  { by, newestFirst = false, size = 20, show }: Options<Item> & { show?: (item: Item) => Shown },
): Record<Key, Shown[]> & { searchQueryNext?: string } {
  const direction = newestFirst ? -1 : 1;
  const cursor = c.req.query('cursor');
  const last = cursor === undefined ? undefined : readCursor(cursor);
  const rest = items
    .map((item) => ({ item, text: by(item) }))
    .filter(({ text }) => last === undefined || compareTexts(text, last) * direction > 0)
    .sort((one, other) => compareTexts(one.text, other.text) * direction);
  const sent = rest.slice(0, size);
  const result = { [key]: sent.map(({ item }) => (show === undefined ? item : show(item))) } as Record<
    Key,
    Shown[]
  >;
  if (rest.length <= size) return result;
  const query = new URLSearchParams({ ...c.req.query(), cursor: writeCursor(sent.at(-1)!.text) });
  return { ...result, searchQueryNext: query.toString() };
}

function writeCursor(last: string): string {
  return Buffer.from(`after ${last}`).toString('base64url');
}

function readCursor(cursor: string): string {
  const text = Buffer.from(cursor, 'base64url').toString();
  if (!text.startsWith('after ')) throw new Refusal(400, undefined, 'The page is unknown.');
  return text.slice('after '.length);
}
