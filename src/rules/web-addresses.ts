/** False for `localhost` and IP addresses, too. */
export function isWebAddress(url: string): boolean {
  // The parser also takes "https:example.com".
  return /^https?:\/\//i.test(url) && /\.[^.\d][^.]+\.?$/.test(parseAddress(url)?.hostname ?? '');
}

/** Existing escapes stay, as signed URLs depend on them. */
export function encodeWebAddress(url: string): string {
  // Phone keyboards write "Https://", for which Android finds no browser.
  const address = url.replace(/^https?/i, (scheme) => scheme.toLowerCase());
  return encodeURI(address).replace(/%25([0-9a-f]{2})/gi, '%$1');
}

export function getAppPath(url: string, associatedDomains: readonly string[]): string | undefined {
  const address = parseAddress(url);
  if (!address || !/^https?:$/.test(address.protocol) || !associatedDomains.includes(address.hostname)) {
    return undefined;
  }
  const { pathname, searchParams } = address;
  if (!/^\/suite(\/|$)/.test(pathname)) return undefined;
  const query = searchParams.toString();
  return query === '' ? pathname : `${pathname}?${query}`;
}

/**
 * Whether a link runs code or reaches into the phone or its apps. Never open these from members' texts: a
 * link to this app could sign the reader in as its writer.
 */
export function isLocalAddress(url: string, linkScheme: string): boolean {
  // Browsers ignore white space and control characters in a scheme.
  const [scheme = ''] = url
    .replace(/[^!-~]/g, '')
    .toLowerCase()
    .split(':');
  return scheme === linkScheme || localSchemes.includes(scheme);
}

const localSchemes = ['android-app', 'content', 'data', 'file', 'intent', 'jar', 'javascript'];

function parseAddress(url: string): URL | undefined {
  try {
    return new URL(url);
  } catch {
    return undefined;
  }
}
