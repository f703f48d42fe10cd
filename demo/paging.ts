import type { Call } from './family.ts';
import { Refusal } from './refusals.ts';

/**
 * One page of a list, with the text that asks for the next one while there is more. Pages go on behind the
 * last item that was sent, so items that come or go in the meantime make nothing appear twice.
 */
export function page<Item, Key extends string>(
  c: Call,
  key: Key,
  items: readonly Item[],
  {
    by,
    newestFirst = false,
    size = 20,
  }: { by: (item: Item) => string; newestFirst?: boolean; size?: number },
): Record<Key, Item[]> & { searchQueryNext?: string } {
  const direction = newestFirst ? -1 : 1;
  const compare = (one: string, other: string) => (one === other ? 0 : one < other ? -direction : direction);
  const cursor = c.req.query('cursor');
  const last = cursor === undefined ? undefined : readCursor(cursor);
  const rest = items
    .filter((item) => last === undefined || compare(by(item), last) > 0)
    .sort((one, other) => compare(by(one), by(other)));
  const shown = rest.slice(0, size);
  const result = { [key]: shown } as Record<Key, Item[]>;
  if (rest.length <= size) return result;
  const query = new URLSearchParams({ ...c.req.query(), cursor: writeCursor(by(shown.at(-1)!)) });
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
