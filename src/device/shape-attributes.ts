export type ShapeAttributes = Record<string, unknown>;

/** The plain attributes of a shape, without `style`, event handlers and React's own props. */
export function getShapeAttributes(attributes: ShapeAttributes = {}): Record<string, string | number> {
  const isAttribute = (entry: [string, unknown]): entry is [string, string | number] =>
    /^(string|number)$/.test(typeof entry[1]) && !/^(key|ref|children|style|on|dangerously)/i.test(entry[0]);
  return Object.fromEntries(Object.entries(attributes).filter(isAttribute));
}
