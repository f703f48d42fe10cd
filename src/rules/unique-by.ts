/** The pages of a list that grows between requests repeat records. */
export function uniqueBy<Item>(items: Item[], getId: (item: Item) => unknown): Item[] {
  const first = new Map<unknown, Item>();
  for (const item of items) if (!first.has(getId(item))) first.set(getId(item), item);
  return [...first.values()];
}
