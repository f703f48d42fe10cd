/** Query values; those that are missing are left out. */
export type Query = Record<string, string | number | boolean | null | undefined>;

/**
 * Fills a path pattern ("/suite/chats/:userId") and adds the query. Every value is percent-encoded: ids come
 * from links and pushes, and "../" in one must not lead to another path.
 */
export function fillPath(
  pattern: string,
  params: Record<string, string | number> = {},
  query: Query = {},
): string {
  const path = pattern.replace(/:(\w+)/g, (segment, name: string) =>
    Object.hasOwn(params, name) ? encodePathValue(params[name]!) : segment,
  );
  const search = Object.entries(query)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([key, value]) => `${encodeURIComponent(key)}=${encodeWellFormed(String(value))}`)
    .join('&');
  return search === '' ? path : `${path}${path.includes('?') ? '&' : '?'}${search}`;
}

function encodePathValue(value: string | number): string {
  const encoded = encodeWellFormed(String(value));
  // Dots alone stay dots when encoded, and HTTP clients resolve "." and "..", escaped or not.
  return /^\.{1,2}$/.test(encoded) ? '_' : encoded;
}

// encodeURIComponent throws on half an emoji.
function encodeWellFormed(value: string): string {
  return encodeURIComponent(value.replace(/[\uD800-\uDFFF]/gu, '\uFFFD'));
}
