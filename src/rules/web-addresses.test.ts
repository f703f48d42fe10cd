import { expect, test } from 'vitest';

import { encodeWebAddress, getAppPath, isLocalAddress, isWebAddress } from './web-addresses.ts';

test.each([
  ['https://example.com', true],
  ['HTTP://example.com:8080/a b', true],
  ['https://пример.рф/', true],
  ['http://localhost/x', false],
  ['http://192.168.1.1/', false],
  ['example.com', false],
  ['https:example.com', false],
  ['mailto:anna@example.com', false],
  ['https://', false],
])('%j is a complete web address: %s', (url, isComplete) => {
  expect(isWebAddress(url)).toBe(isComplete);
});

test.each([
  ['https://example.com/a b?q=é#x', 'https://example.com/a%20b?q=%C3%A9#x'],
  ['https://example.com/a%20b?signature=x%2Fy%3D', 'https://example.com/a%20b?signature=x%2Fy%3D'],
  ['https://example.com/100%', 'https://example.com/100%25'],
  ['Https://Example.com/A', 'https://Example.com/A'],
])('%j opens as %j', (url, encoded) => {
  expect(encodeWebAddress(url)).toBe(encoded);
});

test.each([
  ['https://app.example.com/suite/organizations/7/events/9?tab=1', '/suite/organizations/7/events/9?tab=1'],
  ['https://app.example.com/suite', '/suite'],
  ['https://app.example.com/suite/chats?text=100%', '/suite/chats?text=100%25'],
  ['https://app.example.com/privacy', undefined],
  ['https://app.example.com/suite-prices.pdf', undefined],
  ['https://app.example.com/suite/../privacy', undefined],
  ['https://app.example.com@other.example/suite', undefined],
  ['https://www.app.example.com/suite', undefined],
  ['not an address', undefined],
])('%j opens the screen %j', (url, path) => {
  expect(getAppPath(url, ['app.example.com'])).toBe(path);
});

test.each([
  ['file:///data/x', true],
  [' Content://media/1', true],
  ['intent://x#Intent;end', true],
  ['android-app://com.example/x', true],
  ['jar:file:///data/x!/y', true],
  ['java\nscript:alert(1)', true],
  ['lunvara://suite/login?token=1', true],
  ['mailto:a@example.com', false],
  ['https://example.com/file:', false],
])('%j runs code or reaches into the phone: %s', (url, isLocal) => {
  expect(isLocalAddress(url, 'lunvara')).toBe(isLocal);
});
