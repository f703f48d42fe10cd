export type ShapeAttributes = Record<string, unknown>;

/** The attributes of a shape that a plan brings along, without what would be more than an attribute to React. */
export function getShapeAttributes(attributes: ShapeAttributes = {}): Record<string, string | number> {
  const isAttribute = (entry: [string, unknown]): entry is [string, string | number] =>
    /^(string|number)$/.test(typeof entry[1]) && !/^(key|ref|children|style|on|dangerously)/i.test(entry[0]);
  return Object.fromEntries(Object.entries(attributes).filter(isAttribute));
}
