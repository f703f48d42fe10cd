export type Query = Record<string, string | number | boolean | null | undefined>;

/** Encodes every value: ids come from links and pushes, and "../" in one must not lead to another path. */
export function fillPath<Pattern extends string>(
  pattern: Pattern,
  ...[params = {} as PathParams<Pattern>, query = {}]: PathArguments<Pattern>
): string {
  const values: Record<string, PathValue> = params;
  const path = pattern.replace(/:(\w+)/g, (segment, name: string) =>
    Object.hasOwn(values, name) ? encodePathValue(values[name]!) : segment,
  );
  const search = Object.entries(query)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([key, value]) => `${encodeURIComponent(key)}=${encodeURIComponent(String(value))}`)
    .join('&');
  return search === '' ? path : `${path}${path.includes('?') ? '&' : '?'}${search}`;
}

type PathValue = string | number;

type PathParams<Pattern extends string> = string extends Pattern
  ? Record<string, PathValue>
  : Record<ParamName<Pattern>, PathValue>;

type PathArguments<Pattern extends string> = [ParamName<Pattern>] extends [never]
  ? [params?: PathParams<Pattern>, query?: Query]
  : [params: PathParams<Pattern>, query?: Query];

type ParamName<Pattern extends string> = Pattern extends `${string}:${infer Rest}`
  ? Rest extends `${infer Name}/${infer Tail}`
    ? Name | ParamName<`/${Tail}`>
    : Rest
  : never;

function encodePathValue(value: PathValue): string {
  const encoded = encodeURIComponent(value);
  // Dots alone stay dots when encoded, and HTTP clients resolve "." and "..", escaped or not.
  return /^\.{1,2}$/.test(encoded) ? '_' : encoded;
}
