import { build } from '#/device/build';

/** A screen that a path leads to. Parameters from a path are texts. */
export type LinkTarget = { tab: string; name: string; params: Record<string, string> };

type LinkRoute = { tab: string; name: string };

/** How the links begin that the app opens itself: with its own scheme, or one of its domains. */
export const linkPrefixes = [
  `${build.linkScheme}://`,
  ...build.associatedDomains.map((domain) => `https://${domain}`),
];

/** The path (with its query) of such a link; nothing for any other. */
export function getLinkPath(url: string): string | undefined {
  const prefix = linkPrefixes.find((start) => url.toLowerCase().startsWith(start.toLowerCase()));
  if (prefix === undefined) return undefined;
  const path = url.slice(prefix.length);
  // "https://members.example.com.evil.org" begins like our domain, but is not ours.
  if (prefix.startsWith('https') && !/^([/?#]|$)/.test(path)) return undefined;
  return `/${path.replace(/^\/+/, '')}`;
}

/**
 * The screen of a path: the route with as many segments whose fixed ones are equal. Among several, the one
 * whose fixed segments come first.
 */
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
  // The path says which record is meant; a query key of the same name must not change that.
  return { ...best.route, params: { ...query, ...Object.fromEntries(fromPath) } };
}

/** `email` and `token` of a sign-in link; nothing for any other link. */
export function getSignInParams(path: string): { email?: string; token?: string } | undefined {
  const link = parseLink(path);
  if (link?.segments[0] !== 'suite' || !link.segments[1]?.startsWith('login')) return undefined;
  const { email, token } = link.query;
  return { ...(email && { email }), ...(token && { token }) };
}

/** Splits a link of the app, or a path in the app, into path segments and query. Nothing when it is broken. */
function parseLink(link: string): { segments: string[]; query: Record<string, string> } | undefined {
  const [, path = '', search = ''] = link.match(/^([^?#]*)(?:\?([^#]*))?/) ?? [];
  try {
    return {
      segments: path.split('/').filter(Boolean).map(decodeURIComponent),
      query: Object.fromEntries(new URLSearchParams(search)),
    };
  } catch {
    // A stray "%" is no escape; such a link leads nowhere.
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
