import { searchPhoneNumbersInText, type PhoneNumber } from 'libphonenumber-js';

import { createCache } from '#/components/cache';

export type TextToken = {
  type: 'text' | 'link' | 'hashtag' | 'mention' | 'email' | 'phone';
  /** As written: all values joined give the text. */
  value: string;
  href?: string;
  hashtag?: string;
  mention?: string;
};

export type TextMatch = { index: number; length: number };

/** After `limit` tokens, the rest stays plain: only malicious text has more. */
export function parseText(text: string, limit = TOKENS_MAX): TextToken[] {
  if (!text) return [];
  for (const { find, getToken } of limit > 0 ? kinds : []) {
    const match = find(text);
    if (match) {
      const end = match.index + match.length;
      const before = parseText(text.slice(0, match.index), limit);
      const token = getToken(text.slice(match.index, end));
      return [...before, token, ...parseText(text.slice(end), limit - before.length - 1)];
    }
  }
  return [{ type: 'text', value: text }];
}

export function getTextBlocks(text: string): TextToken[][] {
  return textBlocks(text, () => {
    const blocks = text.length > TEXT_LENGTH_MAX ? cutLongText(text) : [text];
    return blocks.map((block) => parseText(block, TOKENS_MAX / blocks.length));
  });
}

/** Finds only addresses with a scheme or "www.". */
export function findWebAddress(text: string): TextMatch | undefined {
  const match = findPattern(webAddress, text);
  return match && { ...match, length: trimWebAddress(text.slice(match.index, match.index + match.length)) };
}

export function findHashtag(text: string): TextMatch | undefined {
  return findPattern(hashtag, text);
}

/** Finds only numbers with a country code. */
export function findPhoneNumber(text: string): (TextMatch & { number: PhoneNumber }) | undefined {
  // The search is slow in long texts. A bracket or letter before the "+" counts, too.
  for (const { 0: candidate, index } of text.matchAll(phoneCandidate)) {
    const from = Math.max(0, index - 2);
    const [found] = searchPhoneNumbersInText(text.slice(from, index + candidate.length));
    if (found) {
      return { index: from + found.startsAt, length: found.endsAt - found.startsAt, number: found.number };
    }
  }
  return undefined;
}

/** With emoji, the time to lay out a text view grows with the square of its length. */
export const TEXT_LENGTH_MAX = 5000;

export function cutLongText(text: string): string[] {
  return text.match(/.{2000,5000}\n|.{1,5000}\s|.{1,5000}/gsu) ?? [];
}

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

const TOKENS_MAX = 500;

const domain = '(?:[\\p{L}\\p{M}\\p{N}_-]{1,63}\\.){1,20}(?:xn--[a-z\\d-]{1,59}|[\\p{L}\\p{M}]{2,63})';

const webAddress = new RegExp(
  // Begins with fixed characters: phones are slow to look behind each character of a long text.
  '(?=https?:|ftp:|www\\.)(?<![\\p{L}\\p{N}@])(?:(?:https?|ftp)://(?:[^\\s/?#@]{1,200}@)?)?' +
    `(?:${domain}|\\d{1,3}(?:\\.\\d{1,3}){3}|localhost)(?![\\p{L}\\p{N}_@])` +
    '(?::\\d{1,5})?(?:[/?#][^\\s<>"]*)?',
  'iu',
);

// A number has at least seven digits.
const phoneCandidate = /[+\uFF0B](?:[^\p{L}\p{N}+\n]{0,3}\p{N}){7}[^+\uFF0B\n]{0,50}/gu;

// A number alone ("#3") is no tag.
const hashtag = /(?<![\p{L}\p{M}\p{N}_&/])[#\uFF03](?=[\p{M}\p{N}_]*\p{L})[\p{L}\p{M}\p{N}_]+/u;

const mention = /(?<![A-Za-z0-9_])@[a-z0-9_-]+/;

// Limited to 64, as on mail servers: without a limit, a long text of short words and dots takes minutes.
const email = /\b(?=\w)[a-z\d._%+-]{1,64}@[a-z\d.-]+\.[a-z]{2,}\b/i;

/** In order of priority: the first kind found anywhere in a text splits it. */
const kinds: { find: (text: string) => TextMatch | undefined; getToken: (value: string) => TextToken }[] = [
  { find: findWebAddress, getToken: (value) => ({ type: 'link', value, href: value }) },
  { find: findHashtag, getToken: (value) => ({ type: 'hashtag', value, hashtag: value.slice(1) }) },
  {
    find: (text) => findPattern(mention, text),
    getToken: (value) => ({ type: 'mention', value, mention: value.slice(1) }),
  },
  { find: (text) => findPattern(email, text), getToken: (value) => ({ type: 'email', value, href: value }) },
  { find: findPhoneNumber, getToken: (value) => ({ type: 'phone', value, href: value }) },
];

function findPattern(pattern: RegExp, text: string): TextMatch | undefined {
  const match = pattern.exec(text);
  return match ? { index: match.index, length: match[0].length } : undefined;
}

// Korean and Japanese words go on without a space: "www.example.com에서".
const wordAfterDomain = /(\.[a-z]{2,})[\u3040-\uD7AF]+$/i;

/** Returns the length without the sentence's punctuation and brackets that the address didn't open. */
function trimWebAddress(address: string): number {
  let { length } = address.replace(wordAfterDomain, '$1');
  let unopened = address.split(')').length - address.split('(').length;
  for (; length > 0; length--) {
    const last = address.charAt(length - 1);
    if (last === ')' && unopened > 0) unopened--;
    else if (!/[.,;:!?'\u2019\u201D\u00BB\]*]/.test(last)) break;
  }
  return length;
}
