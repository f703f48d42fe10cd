import { build } from '#/device/build';

/** The screen that a path opens. Its parameters are strings. */
export type LinkTarget = { tab: string; name: string; params: Record<string, string> };

type LinkRoute = { tab: string; name: string };

/** Prefixes of the links that the app opens: its own scheme, and its domains. */
export const linkPrefixes = [
  `${build.linkScheme}://`,
  ...build.associatedDomains.map((domain) => `https://${domain}`),
];

/** The path and query of an app link; undefined for any other link. */
export function getLinkPath(url: string): string | undefined {
  const prefix = linkPrefixes.find((start) => url.toLowerCase().startsWith(start.toLowerCase()));
  if (prefix === undefined) return undefined;
  const path = url.slice(prefix.length);
  // "https://members.example.com.evil.org" only begins like our domain.
  if (prefix.startsWith('https') && !/^([/?#]|$)/.test(path)) return undefined;
  return `/${path.replace(/^\/+/, '')}`;
}

/** Finds the route for a path. Where two match, the first fixed segment beats a parameter. */
export function resolvePath(path: string, routes: readonly LinkRoute[]): LinkTarget | undefined {
  const link = parseLink(path);
  if (!link) return undefined;
  const { segments, query } = link;
  let best: { route: LinkRoute; pattern: string[] } | undefined;
  for (const route of routes) {
    const pattern = route.name.split('/').filter(Boolean);
    if (pattern.length !== segments.length) continue;
    if (!pattern.every((part, index) => isParameter(part) || part === segments[index])) continue;
    if (!best || isMoreExact(pattern, best.pattern)) best = { route, pattern };
  }
  if (!best) return undefined;
  const fromPath = best.pattern.flatMap((part, index) =>
    isParameter(part) ? [[part.slice(1), segments[index] ?? '']] : [],
  );
  // The path names the record: a query key must not override it.
  return { ...best.route, params: { ...query, ...Object.fromEntries(fromPath) } };
}

/** `email` and `token` of a sign-in link; undefined for any other link. */
export function getSignInParams(path: string): { email?: string; token?: string } | undefined {
  const link = parseLink(path);
  if (link?.segments[0] !== 'suite' || !link.segments[1]?.startsWith('login')) return undefined;
  const { email, token } = link.query;
  return { ...(email && { email }), ...(token && { token }) };
}

/** Splits a link or path of the app into segments and query; undefined if it is malformed. */
function parseLink(link: string): { segments: string[]; query: Record<string, string> } | undefined {
  const [, path = '', search = ''] = link.match(/^([^?#]*)(?:\?([^#]*))?/) ?? [];
  try {
    return {
      segments: path.split('/').filter(Boolean).map(decodeURIComponent),
      query: Object.fromEntries(new URLSearchParams(search)),
    };
  } catch {
    // A stray "%" is malformed.
    return undefined;
  }
}

function isParameter(part: string): boolean {
  return part.startsWith(':');
}

function isMoreExact(pattern: string[], other: string[]): boolean {
  const difference = pattern.findIndex((part, index) => isParameter(part) !== isParameter(other[index]!));
  return difference >= 0 && !isParameter(pattern[difference]!);
}
