import { expect, test } from 'vitest';

import { cutLongText, getDomainFromUrl, parseText, prependHttp } from './text-tokens.ts';

const read = (text: string) =>
  parseText(text).map(({ type, value }) => (type === 'text' ? value : `${type}:${value}`));

test.each([
  ['', []],
  [
    'Call +1 213 373 4253 or www.a.com/b.',
    ['Call ', 'phone:+1 213 373 4253', ' or ', 'link:www.a.com/b', '.'],
  ],
  ['(https://a.com/b_(c)#d@e), a.com', ['(', 'link:https://a.com/b_(c)#d@e', '), a.com']],
  ['HTTPS://пример.рф http://localhost:80', ['link:HTTPS://пример.рф', ' ', 'link:http://localhost:80']],
  ['www.a.com에서 www.예시.한국', ['link:www.a.com', '에서 ', 'link:www.예시.한국']],
  ['anna.b@www.example.com', ['email:anna.b@www.example.com']],
  ['é@example.com', ['é', 'mention:@example', '.com']],
  ['@Anna @anna.b @anna_b-2', ['@Anna ', 'mention:@anna', '.b ', 'mention:@anna_b-2']],
  ['#café&#39;#2 a#b', ['hashtag:#café', '&#39;#2 a#b']],
  // The text after a part is parsed separately.
  ['#a#b@c', ['hashtag:#a', 'hashtag:#b', 'mention:@c']],
  ['+12133734253@anna', ['phone:+12133734253', 'mention:@anna']],
])('%j is split into %j', (text, parts) => {
  expect(read(text)).toEqual(parts);
});

test('a token has the address or name of its link, hashtag or mention', () => {
  expect(parseText('#a@b www.c.de')).toEqual([
    { type: 'hashtag', value: '#a', hashtag: 'a' },
    { type: 'mention', value: '@b', mention: 'b' },
    { type: 'text', value: ' ' },
    { type: 'link', value: 'www.c.de', href: 'www.c.de' },
  ]);
});

test.each(['@anna ', '#a😀', 'a.a.', 'a@b.co ', 'https://a.bc/) ', '+12133734253 ', '**a 😀 @b ', '+1 '])(
  '100 KB of %j are parsed within a second, and no character is lost',
  (unit) => {
    const text = unit.repeat(100_000 / unit.length);
    const start = process.threadCpuUsage();
    const tokens = parseText(text);
    expect(process.threadCpuUsage(start).user).toBeLessThan(1_000_000);
    expect(tokens.map(({ value }) => value).join('')).toBe(text);
    expect(parseText(text, 10).length).toBeLessThan(20);
  },
);

test('a long text is cut without loss, at the end of a line or word where possible', () => {
  const text = `${'😀'.repeat(5001)}${'word '.repeat(900)}\n\n${'word '.repeat(1100)}`;
  const parts = cutLongText(text);
  expect(parts.join('')).toBe(text);
  expect(parts.every((part) => part.isWellFormed())).toBe(true);
  expect(parts.map((part) => part.at(-1))).toEqual(['\uDE00', '\n', ' ', ' ']);
});

test.each([
  ['https://www.example.com/a', 'example.com'],
  ['Https://Example.com', 'example.com'],
  ['app.www.example.com', 'app.www.example.com'],
  ['http.example.com/x', 'http.example.com'],
  ['not an address', 'not an address'],
  [undefined, undefined],
])('the domain of %j is %j', (url, domain) => {
  expect(getDomainFromUrl(url)).toBe(domain);
});

test.each([
  ['www.example.com', 'http://www.example.com'],
  ['https://example.com', 'https://example.com'],
  ['example.com/?to=https://other.example', 'http://example.com/?to=https://other.example'],
])('%j opens as %j', (url, address) => {
  expect(prependHttp(url)).toBe(address);
});
