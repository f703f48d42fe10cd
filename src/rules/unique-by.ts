/** Each record once, as it comes first: a list that grows while it is read repeats some on its further pages. */
export function uniqueBy<Item>(items: Item[], getId: (item: Item) => unknown): Item[] {
  const first = new Map<unknown, Item>();
  for (const item of items) if (!first.has(getId(item))) first.set(getId(item), item);
  return [...first.values()];
}
