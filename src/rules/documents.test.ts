import { expect, test } from 'vitest';

import { decodeDocument, getFileName } from './documents.ts';

test.each([
  ['Invoice #12/2025, May-en-GB.pdf', 'Invoice #12-2025, May-en-GB.pdf'],
  ['../../shared_prefs/a.b.pdf', '..-..-shared_prefs-a.b.pdf'],
  ['Desks [2] | 3\t월-ko.pdf', 'Desks -2- - 3-월-ko.pdf'],
  ['..', '-'],
  [`${'𠀀'.repeat(100)}.pdf`, `${'𠀀'.repeat(60)}.pdf`],
])('%s is saved as %s', (name, fileName) => {
  expect(getFileName(name)).toBe(fileName);
});

test('a document is read from plain bytes or Base64', () => {
  const plain = new Uint8Array([...Buffer.from('%PDF-1.7\n'), 0, 255, 128]);
  const lines = Buffer.from(plain).toString('base64').replace(/.{8}/g, '$&\r\n');
  expect(decodeDocument(plain)).toEqual(plain);
  expect(decodeDocument(new TextEncoder().encode(lines))).toEqual(plain);
});
