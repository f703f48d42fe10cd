import { describe, expect, test } from 'vitest';

import {
  getLinkTarget,
  getMarkdownBlocks,
  getTextRuns,
  renderMarkdownToString,
  type MarkdownNode,
} from './markdown.ts';

const everything = { hasHashtags: true, hasImages: true };

/** Nodes as text: "{format text}", links as "text<address>". */
function show(nodes: MarkdownNode[]): string {
  return nodes.map(showNode).join('');
}

function showNode(node: MarkdownNode): string {
  switch (node.type) {
    case 'text':
      return node.format ? `{${node.format} ${node.text}}` : node.text;
    case 'linebreak':
      return '\n';
    case 'hashtag':
      return `tag(${node.text})`;
    case 'image':
      return `image(${node.src}, ${node.alt})`;
    case 'link':
    case 'autolink':
      return `${show(node.children)}<${node.url}>`;
    default:
      return `${node.type}[${show(node.children)}]`;
  }
}

describe('a formatted text', () => {
  test.each([
    ['', ''],
    ['a **b _c_** ~~d~~ `e` ==f== ==`g`==', 'paragraph[a {1 b }{3 c} {4 d} {16 e} {128 f} {144 g}]'],
    ['# a\n> b\r\n- **c**\\\nd\n\n\ne', 'paragraph[# a\n> b\n- {1 c}\nd]paragraph[e]'],
    ['```\n#a **b**\n\thttps://example.com\n```\nc', 'code[#a **b**\n    https://example.com]paragraph[c]'],
    ['```a\nb\n``` \nc', 'code[b]paragraph[c]'],
    ['```a b\n**c**', 'paragraph[```a b\n{1 c}]'],
    ['```a b\nc```\n**d**', 'code[a b\nc]paragraph[{1 d}]'],
    ['```a b``` *c*\n```d e```', 'paragraph[{16 a b} {2 c}]code[d e]'],
    ['&amp; `&amp;` [](b.com)', 'paragraph[& {16 &amp;} b.com<b.com>]'],
    [
      '1*2#, it`s a*b and c`d\n3 €*, 4 €*/a\n*5\n6*',
      'paragraph[1*2#, it`s a*b and c`d\n3 €*, 4 €*/a\n*5\n6*]',
    ],
    ['*ب*، *ت*؟ a`b` c`d`', 'paragraph[{2 ب}، {2 ت}؟ a{16 b} c{16 d}]'],
    ['**T**eam 2 * 3 * 4', 'paragraph[{1 T}eam 2 * 3 * 4]'],
    ['**a:**www.b.com *c*www.d.com', 'paragraph[{1 a:}www.b.com {2 c}www.d.com]'],
    ['**가:**나 **「**다**」** 3원*, 4원*', 'paragraph[{1 가:}나 {1 「}다{1 」} 3원*, 4원*]'],
    ['```a```\n```b\nc\n```\n\nd', 'code[a]code[c]paragraph[d]'],
    ['```a\nb```', 'code[a\nb]'],
    ['- a\n  ````\n  ```\n    b\n  ````', 'paragraph[- a]code[```\n  b]'],
    ['[![a](b.png)](c.de)', 'paragraph[image(b.png, a)c.de<c.de>]'],
    ['`www.acme.com`¹', 'paragraph[`www.acme.com`¹]'],
    ['`` a`*b `` *`c`*', 'paragraph[{16 a`*b} {18 c}]'],
    ['*a `*1\\*2` b*', 'paragraph[{2 a }{18 *1\\*2}{2  b}]'],
    ['[a] **b** [\\[c\\] [d]](e)', 'paragraph[[a] {1 b} [c] [d]<e>]'],
    ['[a](b.com) [c](mailto:d@e.com)', 'paragraph[a<b.com> c<mailto:d@e.com>]'],
    ['<b>a</b> [b', 'paragraph[<b>a</b> [b]'],
  ])('%j', (markdown, blocks) => {
    expect(show(getMarkdownBlocks(markdown, everything))).toBe(blocks);
  });

  test.each([
    ['see https://a.com/b. And www.c.com', 'see https://a.com/b<https://a.com/b>. And www.c.com<www.c.com>'],
    ['(https://a.com) xhttps://a.com https://a.com!', '(https://a.com) xhttps://a.com https://a.com!'],
    ['a@b.com, +1 213-373-4253', 'a@b.com<a@b.com>, +12133734253<+12133734253>'],
    ['+1 213 373 4253 ext. 12', '+1 213 373 4253 ext. 12<+12133734253>'],
    ['+1 **213** 373 4253 or a@b.com', '+1 {1 213} 373 4253<+12133734253> or a@b.com<a@b.com>'],
    ['https://a.com.5 and a@b.co.5', 'https://a.com<https://a.com>.5 and a@b.co<a@b.co>.5'],
    ['https://a.com/__init__.py *b*', 'https://a.com/__init__.py<https://a.com/__init__.py> {2 b}'],
    ['https://a.com/b\\_c\\_d', 'https://a.com/b_c_d<https://a.com/b_c_d>'],
    ['**www.a.com/*b*c**, d', '{1 www.a.com/*b*c}<www.a.com/*b*c>, d'],
    ['#a, #b-c www.d.com/#e', 'tag(#a), tag(#b)-c www.d.com/#e<www.d.com/#e>'],
  ])('finds the addresses and hashtags in %j', (markdown, text) => {
    expect(show(getMarkdownBlocks(markdown, everything))).toBe(`paragraph[${text}]`);
  });

  test.each([
    ['![a](http://x/1.png) smile :)', 'image(http://x/1.png, a) smile :)'],
    ['a) ![x](u1) b) ![](u2))', 'a) image(u1, x) b) image(u2), )'],
  ])('finds the images in %j', (markdown, text) => {
    expect(show(getMarkdownBlocks(markdown, everything))).toBe(`paragraph[${text}]`);
  });

  test('has no hashtags or images unless asked for', () => {
    const blocks = getMarkdownBlocks('#a ![b](c)', { hasHashtags: false, hasImages: false });
    expect(show(blocks)).toBe('paragraph[#a !b<c>]');
  });

  test.each([
    ['- **a**\n', '- {1 a}'],
    ['**a** [b](c), ', '{1 a} b<c>'],
  ])('keeps its formats after 400 times %j', (markdown, text) => {
    const blocks = getMarkdownBlocks(markdown.repeat(400), everything);
    expect(show(blocks).split(text)).toHaveLength(401);
  });

  test('is split into text views at images, without blank lines around these', () => {
    const [paragraph] = getMarkdownBlocks('a\n![b](c)\n![d](e) f\ng', everything);
    const runs = paragraph?.type === 'paragraph' ? getTextRuns(paragraph.children) : [];
    expect(runs.map(show)).toEqual(['a', 'image(c, b)', 'image(e, d)', 'f\ng']);
  });
});

test.each([
  ['# Open\n> daily\n\n- *Coffee*\n- ![tea](x)\n\ntoo', ' ', 'Open daily Coffee tea too'],
  ['# Open\n> daily\n\n- `Iced` *tea*\n- ![tea](x)\n\ntoo', '\n', 'Open\ndaily\nIced tea\ntea\ntoo'],
  ['>10 people\n1. *a*\n2) b\n-', '\n', '>10 people\n1. a\n2) b\n-'],
  ['Open daily\nwith **coffee**\nand [tea](x)', undefined, 'Open daily with coffee and tea'],
  ['*see* https://a.com/__init__.py', undefined, 'see https://a.com/__init__.py'],
  [undefined, undefined, ''],
])('%j joined by %j is the plain text %j', (markdown, separator, text) => {
  expect(renderMarkdownToString({ markdown, separator })).toBe(text);
});

test.each([
  ['anna@example.com', { href: 'mailto:anna@example.com', isPage: false }],
  ['+1 (213) 373-4253', { href: 'tel:+1 (213) 373-4253', isPage: false }],
  ['tel:112', { href: 'tel:112', isPage: false }],
  ['example.com/a', { href: 'http://example.com/a', isPage: true }],
  ['https://example.com/', { href: 'https://example.com/', isPage: true }],
  ['App://suite/login?email=a&token=b', { href: '/suite/login?email=a&token=b', isPage: false }],
  [' java\tScript://%0Aalert(1)', undefined],
  ['file:///data/a', undefined],
])('a link to %j opens %j', (url, target) => {
  expect(getLinkTarget(url, 'app')).toEqual(target);
});

describe('a malicious text of 100 KB is read within a second', () => {
  test.each([
    '@anna **never closed 😀 [open `code ',
    '@anna **never closed 😀\n',
    '**a** ',
    '*a*b',
    '[a](b) #c\n',
    'https://a.bc a@b.co ',
    'a\n\n',
    '> - a\n',
    '![',
    '`*',
    'a\n',
    'a',
    `${'*a '.repeat(700)}${'b* '.repeat(700)}\n`,
    `\`\`\`\n${'`'.repeat(3000)}a\n`,
  ])('%#', (unit) => {
    getMarkdownBlocks('The first text loads the *editor*.', everything);
    const text = `@${unit.repeat(100_000 / unit.length)}`;
    const start = process.threadCpuUsage();
    const blocks = getMarkdownBlocks(text, everything);
    renderMarkdownToString({ markdown: text });
    expect(process.threadCpuUsage(start).user).toBeLessThan(1_000_000);
    expect(blocks.length).toBeGreaterThan(0);
    // More views than this could not be rendered at once.
    expect(JSON.stringify(blocks).match(/"type"/g)?.length).toBeLessThan(5000);
  });
});
