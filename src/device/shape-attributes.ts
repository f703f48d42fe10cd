export type ShapeAttributes = Record<string, unknown>;

/** Floor plans come from the platform: their event handlers, styles and React props must not get through. */
export function getShapeAttributes(attributes: ShapeAttributes = {}): Record<string, string | number> {
  const isAttribute = (entry: [string, unknown]): entry is [string, string | number] =>
    /^(string|number)$/.test(typeof entry[1]) && !/^(key|ref|children|style|on|dangerously)/i.test(entry[0]);
  return Object.fromEntries(Object.entries(attributes).filter(isAttribute));
}
