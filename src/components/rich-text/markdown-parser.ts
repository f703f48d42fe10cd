import MarkdownIt, { type StateInline, type Token } from 'markdown-it';
import mark from 'markdown-it-mark';

import { once } from '#/components/cache';

/** Code as written, or the lines of a paragraph. */
type MarkdownBlock = string | string[];

export function splitBlocks(markdown: string): MarkdownBlock[] {
  const parts = markdown.replaceAll('\r\n', '\n').replaceAll('\t', '    ').split(codeBlock);
  const blocks: MarkdownBlock[] = [];
  for (let index = 0; index < parts.length; index += 4) {
    const [text = '', indent = '', short, code = short] = parts.slice(index, index + 4);
    const paragraphs = text.split(/^\s*\n|\n\s*\n/).filter((paragraph) => paragraph.trim());
    blocks.push(...paragraphs.map((paragraph) => paragraph.trimEnd().split(/\\?\n/)));
    if (code) {
      const indentation = new RegExp(`^ {0,${indent.length}}`, 'gm');
      blocks.push(code.replace(language, '').replace(indentation, '').trimEnd());
    }
  }
  return blocks;
}

/** A format ends with its line: people also write single marks, as in "25 €*" above "*plus VAT". */
export function parseLine(line: string, options: { hasImages: boolean }): Token[] {
  const parser = getParser();
  const tokens: Token[] = [];
  parser.inline.parse(line, parser, options, tokens);
  return tokens;
}

/**
 * Code may also begin and end on the lines of its fences. Longer fences may include shorter ones. Without a second
 * fence it stays text.
 */
const codeBlock =
  /^( *)(?:`{3}(?!`)((?:[^`]|`{1,2}(?!`))+)`{3,}|`{4,}((?:[^`]|`{1,3}(?!`))+)`{4,}) *(?:\n|$)/m;

/** Only if both fences have lines of their own: in "```Guest\n4711```", the first line is code. */
const language = /^ *\n|^\S+ *\n(?=[^]*\n *$)/;

const getParser = once(() => {
  // With more, "[*[*[*…" takes almost a second.
  const parser = new MarkdownIt('zero', { maxNesting: 5 }).use(mark);
  parser.enable(['backticks', 'emphasis', 'escape', 'image', 'link', 'strikethrough']);
  parser.inline.ruler.at('text', readText);
  parser.inline.ruler.at('image', readImage);
  parser.inline.State = class extends parser.inline.State {
    override scanDelims(start: number, canSplitWord: boolean) {
      const { length } = super.scanDelims(start, canSplitWord);
      const edge = canSplitWord && length > 1 ? wideEdge : wordEdge;
      const before = this.src[start - 1] ?? ' ';
      const after = this.src[start + length] ?? ' ';
      address.lastIndex = start + length;
      const isBeforeAddress = address.test(this.src);
      const isMark = (inside: string, outside: string) =>
        inside.trim() !== '' && (edge.test(outside) || (canSplitWord && !wordEdge.test(inside)));
      return {
        length,
        can_open: isMark(after, before),
        can_close: isMark(before, isBeforeAddress ? ' ' : after),
      };
    }
  };
  // Addresses are judged when their links are drawn.
  parser.validateLink = () => true;
  parser.normalizeLink = (url) => url;
  return parser;
});

// Only ASCII punctuation: otherwise "25 €*, 30 €*" would be in italics.
const wordEdge = /[\s!-/:-@[-`{-~]/;
// Beside emoji and Korean, Japanese and Chinese words, people leave out the space: "**공지:**내일".
const wideEdge = /[\s!-/:-@[-`{-~\u2190-\uDFFF]/;

// Its "_" and "*" are no marks. It may follow a format without a space: "**Web:**www.example.com".
const address = /(?:https?:\/\/|\bwww\.)[^\s[\\\]]*[^\s*_~=`.,;:!?'")[\\\]]/iy;
// As in "12*34#", "Kolleg*innen" and "it`s … let`s", but not in "is`code`".
const markInWord =
  /(?:\*|`(?![^`]*[^`\s]`(?![a-z\d\u00C0-\u052F])))(?<=[a-z\d\u00C0-\u052F].)(?=[a-z\d\u00C0-\u052F])(?!https?:|www\.)/;
// No rule begins with these.
const others = /[^!*=[\\\]_`~]/;
const plainText = new RegExp(`(?:${address.source}|${markInWord.source}|${others.source})+`, 'iy');

function readText(state: StateInline, silent: boolean): boolean {
  plainText.lastIndex = state.pos;
  const [text] = plainText.exec(state.src) ?? [];
  if (!text) return false;
  if (!silent) state.pending += state.md.utils.unescapeAll(text);
  state.pos += text.length;
  return true;
}

// The address ends at the last ")" before white space or a "(".
const IMAGE = /!\[([^[]*?)\]\(([^(\s]+)\)/y;

function readImage(state: StateInline, silent: boolean): boolean {
  if (!state.env.hasImages) return false;
  IMAGE.lastIndex = state.pos;
  const [image, alt = '', src = ''] = IMAGE.exec(state.src) ?? [];
  if (!image) return false;
  if (!silent) Object.assign(state.push('image', 'img', 0), { attrs: [['src', src]], content: alt });
  state.pos += image.length;
  return true;
}
