import { build } from '#/device/build';

export const linkPrefixes = [
  `${build.linkScheme}://`,
  ...build.associatedDomains.map((domain) => `https://${domain}`),
];

export function getLinkPath(url: string): string | undefined {
  const prefix = linkPrefixes.find((start) => url.toLowerCase().startsWith(start.toLowerCase()));
  if (prefix === undefined) return undefined;
  const path = url.slice(prefix.length);
  // "https://members.example.com.evil.org" only begins like our domain.
  if (prefix.startsWith('https') && !/^([/?#]|$)/.test(path)) return undefined;
  return `/${path.replace(/^\/+/, '')}`;
}

export function getSignInParams(url: string): { email?: string; token?: string } | undefined {
  const path = getLinkPath(url);
  if (!path?.startsWith('/suite/login')) return undefined;
  const [, search] = path.replace(/#.*/, '').split('?');
  const { email, token } = Object.fromEntries(new URLSearchParams(search));
  return { ...(email && { email }), ...(token && { token }) };
}
