import { createCache } from '#/components/cache';

export type TextToken = {
  type: 'text' | 'link' | 'hashtag' | 'mention' | 'email' | 'phone';
  /** As written: all values joined give the text. */
  value: string;
  /** For links, e-mails and phone numbers. */
  href?: string;
  /** Without the "#". */
  hashtag?: string;
  /** Without the "@". */
  mention?: string;
};

export type TextMatch = { index: number; length: number };

/**
 * Splits a member's text into links, hashtags, mentions, e-mail addresses, phone numbers and plain text.
 * After `limit` tokens, the rest stays plain.
 */
export function parseText(text: string, limit = Infinity): TextToken[] {
  const tokens: TextToken[] = [];
  pushTokens(text, limit, tokens);
  return tokens;
}

/** The tokens for each text view: a long text is cut into several. */
export function getTextBlocks(text: string): TextToken[][] {
  return textBlocks(text, () => {
    const blocks = text.length > TEXT_LENGTH_MAX ? cutLongText(text) : [text];
    return blocks.map((block) => parseText(block, LIVE_PARTS_MAX / blocks.length));
  });
}

/** The first address in a text that has its scheme or begins with "www.". */
export function findWebAddress(text: string): TextMatch | undefined {
  return webAddresses(text)(0);
}

export function findHashtag(text: string): TextMatch | undefined {
  return hashtags(text)(0);
}

/** A quick test before loading the slow phone number search: a number has at least seven digits. */
export function mayHoldPhoneNumber(text: string): boolean {
  return /[+\uFF0B](?:[^\p{L}\p{N}+\n]{0,3}\p{N}){7}/u.test(text);
}

/** With emoji, the time to lay out a text view grows with the square of its length. */
export const TEXT_LENGTH_MAX = 5000;

/** Cuts a text into parts that are quick to lay out, at the end of a line or word where it can. */
export function cutLongText(text: string): string[] {
  return text.match(/.{2000,5000}\n|.{1,5000}\s|.{1,5000}/gsu) ?? [];
}

/** The host of an address as people read it; the address itself when it has none. */
export function getDomainFromUrl(url: string): string;
export function getDomainFromUrl(url?: string | null): string | undefined;
export function getDomainFromUrl(url?: string | null): string | undefined {
  if (url == null) return undefined;
  try {
    return new URL(/^https?:\/\//i.test(url) ? url : `http://${url}`).hostname.replace(/^www\./, '');
  } catch {
    return url;
  }
}

export function prependHttp(url: string): string {
  return url.split('.', 1)[0]?.includes('://') ? url : `http://${url}`;
}

const textBlocks = createCache<TextToken[][]>(200);

/** Links and the like beyond this number stay plain text: only malicious text has more. */
const LIVE_PARTS_MAX = 500;

/** Finds the first match at or after `from`, as if the text began there. `from` only grows. */
type Finder = (text: string) => (from: number) => TextMatch | undefined;

const domain = '(?:[\\p{L}\\p{M}\\p{N}_-]{1,63}\\.){1,20}(?:xn--[a-z\\d-]{1,59}|[\\p{L}\\p{M}]{2,63})';

const webAddresses = patternFinder({
  notAfter: '[\\p{L}\\p{N}@]',
  pattern:
    '(?:(?:https?|ftp)://(?:[^\\s/?#@]{1,200}@)?|(?=www\\.))' +
    `(?:${domain}|\\d{1,3}(?:\\.\\d{1,3}){3}|localhost)(?![\\p{L}\\p{N}_@])` +
    '(?::\\d{1,5})?(?:[/?#][^\\s<>"]*)?',
  flags: 'iu',
  trim: trimWebAddress,
});

const hashtags = patternFinder({
  notAfter: '[\\p{L}\\p{M}\\p{N}_&/]',
  // A number alone ("#3") is no tag.
  pattern: '[#\uFF03](?=[\\p{M}\\p{N}_]*\\p{L})[\\p{L}\\p{M}\\p{N}_]+',
  flags: 'u',
});

const mentions = patternFinder({ notAfter: '[A-Za-z0-9_]', pattern: '@[a-z0-9_-]+', flags: 'u' });

const emails = patternFinder({
  notAfter: '\\w',
  // Limited to 64 as on mail servers: else a long text of short words and dots takes minutes.
  pattern: '(?=\\w)[a-z\\d._%+-]{1,64}@[a-z\\d.-]+\\.[a-z]{2,}\\b',
  flags: 'i',
});

const phoneNumbers: Finder = (text) => {
  if (!mayHoldPhoneNumber(text)) return () => undefined;
  const { searchPhoneNumbers } =
    require('#/components/rich-text/phone-numbers') as typeof import('#/components/rich-text/phone-numbers');
  const numbers = searchPhoneNumbers(text);
  return nextMatch((from) => {
    let match = numbers.next().value;
    while (match && match.index < from) match = numbers.next().value;
    return match;
  });
};

/** In order of priority: the first kind found anywhere in a text splits it. */
const kinds: { find: Finder; getToken: (value: string) => TextToken }[] = [
  { find: webAddresses, getToken: (value) => ({ type: 'link', value, href: value }) },
  { find: hashtags, getToken: (value) => ({ type: 'hashtag', value, hashtag: value.slice(1) }) },
  { find: mentions, getToken: (value) => ({ type: 'mention', value, mention: value.slice(1) }) },
  { find: emails, getToken: (value) => ({ type: 'email', value, href: value }) },
  { find: phoneNumbers, getToken: (value) => ({ type: 'phone', value, href: value }) },
];

function pushTokens(text: string, limit: number, tokens: TextToken[]) {
  const finders = kinds.map(({ find, getToken }) => ({ find: find(text), getToken }));
  let from = 0;
  while (from < text.length && tokens.length < limit) {
    let match: TextMatch | undefined;
    const kind = finders.find(({ find }) => (match = find(from)));
    if (!kind || !match) break;
    // The text before the match may still hold the later `kinds`.
    if (match.index > from) pushTokens(text.slice(from, match.index), limit, tokens);
    from = match.index;
    if (tokens.length >= limit) break;
    tokens.push(kind.getToken(text.slice(from, from + match.length)));
    from += match.length;
  }
  if (from < text.length) tokens.push({ type: 'text', value: text.slice(from) });
}

function patternFinder({
  notAfter,
  pattern,
  flags,
  trim = (match) => match.length,
}: {
  /** A character that may not stand right before a match. */
  notAfter: string;
  pattern: string;
  flags: string;
  /** How much of the match counts. */
  trim?: (match: string) => number;
}): Finder {
  const atStart = new RegExp(pattern, `${flags}y`);
  const inside = new RegExp(`(?<!${notAfter})${pattern}`, `${flags}g`);
  const search = (expression: RegExp, text: string, from: number): TextMatch | undefined => {
    expression.lastIndex = from;
    const match = expression.exec(text);
    return match ? { index: match.index, length: trim(match[0]) } : undefined;
  };
  return (text) => {
    const next = nextMatch((from) => search(inside, text, from));
    return (from) => search(atStart, text, from) ?? next(from);
  };
}

/** Searches again only when `from` has passed the match, never after the last one. */
function nextMatch(search: (from: number) => TextMatch | undefined): (from: number) => TextMatch | undefined {
  let match: TextMatch | undefined;
  let isSearched = false;
  return (from) => {
    if (!isSearched || (match && match.index < from)) match = search(from);
    isSearched = true;
    return match;
  };
}

/**
 * Punctuation after an address belongs to the sentence, and so does a bracket that the address did not open.
 */
function trimWebAddress(address: string): number {
  let { length } = address;
  let unopened = address.split(')').length - address.split('(').length;
  for (; length > 0; length--) {
    const last = address.charAt(length - 1);
    if (last === ')' && unopened > 0) unopened--;
    else if (!/[.,;:!?'\u2019\u201D\u00BB\]*]/.test(last)) break;
  }
  return length;
}
