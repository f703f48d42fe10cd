import { test } from 'vitest';
import { getMarkdownBlocks, renderMarkdownToString, type MarkdownNode } from './markdown';
const s = (n: MarkdownNode): string => n.type === 'text' ? (n.format ? `${n.format}{${n.text}}` : n.text) : n.type === 'linebreak' ? '<br>' : n.type === 'image' ? `IMG(${n.src}|${n.alt})` : n.type === 'hashtag' ? `TAG(${n.text})` : `${n.type}${'url' in n ? '='+n.url : ''}[${n.children.map(s).join('|')}]`;
test('out', () => {
  for (const t of ['', 'Hello **bold _both_** ~~x~~ `code` ==hi==', 'a\nb **c**\nd\n\nnext', '# Head\n> q\n- one\n- two\n\n1. x\n2. y', 'see https://example.com. And ahttps://example.com', 'https://x.com', 'https://a.com https://b.com and me@x.com',
    'Call +1 **213** 373 4253 now', 'Call +1 213 373 4253 ext. 12 ok', 'call +1 213-373-4253.', 'x https://x.com.5 stars', '(https://x.com) and https://y.com!', '#tag and #a#b see #x-y https://x.com/#frag', 'text ![alt](http://x/1.png) smile :) more', 'a) ![x](u1) b) ![y](u2)', '![x](u_(1)) ![]( u )', '[site](example.com) [m](mailto:a@b.co) [x](https://a.b/c_d_e "t")', '```js\nconst #a = "https://x.com"\n\n  b\n```\nafter', '```\nopen', 'a\\*b\\* &#39;', 'tab\there', 'a@b.co.1 thing', 'https://x.com**abc**', '**https://x.com/**', 'me@x.com.**uk** ok', 'a  \nb\\\n*c*', 'snake_case_word and 2*3*4', '[a](javascript:alert(1)) <b>x</b>']) {
    console.log(JSON.stringify(t), '\n   ', getMarkdownBlocks(t, { hasHashtags: true, hasImages: true }).map(s).join(' ¶ '), '\n   ', JSON.stringify(renderMarkdownToString({ markdown: t, separator: '/' })));
  }
});

test('speed', () => {
  for (const u of ['**a ', '**a** ', '*a*b', '#a ', '#a#b', '[a', '[a](', '[a](b) ', '![a](b) ', '`a` ', '==', '_a ', '*a*\n', '```\na\n```\n', '> a\n', '- a\n', 'https://a.bc ', 'a@b.co ', '+12133734253 ', '***', '***a', '~~a~~ ', '[[', 'a.b@', 'www.a.bc,', '[x](y "', "[a](b '", '[a](b (', '**a**', '***a** b* ', 'word word word word word *a* #b https://a.bc/d?e=f ', 'word word word word word *a* #b https://a.bc/d?e=f\n', '[**a** b](c) ', '**#a**', '**https://a.bc** ', '+1 213 *373* 4253 ', 'a@b.co. ', '\\*a']) {
    let worst = [0, 0, 0];
    for (const count of [60, 200, 330, 450, 600, 900, 1300, 1900]) {
      const t = u.repeat(count);
      const s0 = performance.now(); getMarkdownBlocks(t, { hasHashtags: true, hasImages: true }).length; const m = performance.now(); renderMarkdownToString({ markdown: t });
      const e = performance.now();
      if (m - s0 > worst[0]!) worst = [m - s0, e - m, count];
    }
    console.log(JSON.stringify(u), worst.map(Math.round).join(' '));
  }
}, 300000);
