/**
 * Seeded random: the same key gives the same choices. Each record has its own stream (`createRandom(id)`) and
 * picks from lists that don't grow with the tables, so that a new record changes no other. Within a record, a
 * new choice belongs after the others: it changes all that follow.
 */
export type Random = {
  next(): number;
  /** A whole number, both ends included. */
  between(least: number, most: number): number;
  chance(probability: number): boolean;
  pick<Item>(items: readonly Item[]): Item;
};

export function createRandom(key: string): Random {
  let state = hash(key);
  const next = () => {
    state = (state + 0x6d2b79f5) | 0;
    let value = Math.imul(state ^ (state >>> 15), 1 | state);
    value = (value + Math.imul(value ^ (value >>> 7), 61 | value)) ^ value;
    return ((value ^ (value >>> 14)) >>> 0) / 4294967296;
  };
  return {
    next,
    between: (least, most) => least + Math.floor(next() * (most - least + 1)),
    chance: (probability) => next() < probability,
    pick: (items) => {
      const item = items[Math.floor(next() * items.length)];
      if (item === undefined) throw new Error('Nothing to pick from.');
      return item;
    },
  };
}

function hash(text: string): number {
  // The seed of all demo data.
  let value = 2392494498;
  for (const character of text) value = Math.imul(value ^ character.codePointAt(0)!, 16777619);
  return value;
}
