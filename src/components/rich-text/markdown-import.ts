import { createHeadlessEditor } from '@lexical/headless';
import { AutoLinkNode, LinkNode } from '@lexical/link';
import { ListItemNode, ListNode } from '@lexical/list';
import {
  $convertFromMarkdownString,
  ELEMENT_TRANSFORMERS,
  INLINE_CODE,
  LINK,
  TEXT_FORMAT_TRANSFORMERS,
  type TextMatchTransformer,
  type Transformer,
} from '@lexical/markdown';
import { HeadingNode, QuoteNode } from '@lexical/rich-text';
import {
  $applyNodeReplacement,
  DecoratorNode,
  type LexicalEditor,
  type NodeKey,
  type SerializedLexicalNode,
} from 'lexical';

import {
  HashtagNode,
  registerLexicalTextEntityHashtag,
  registerNodeTransformAutoLink,
  type LinkMatch,
  type LinkMatcher,
} from './auto-links.ts';
import type { MarkdownNode } from './markdown.ts';
import { findPhoneNumber, findWebAddress, type TextMatch } from './text-tokens.ts';

/** For display. Headings, quotes and lists stay as typed ("# …"). */
export function importMarkdown(
  markdown: string,
  { hasHashtags, hasImages }: { hasHashtags: boolean; hasImages: boolean },
): MarkdownNode[] {
  const editor = hasHashtags ? editors.linksAndHashtags() : editors.links();
  return runImport(editor, markdown, hasImages ? [IMAGE, ...textRules] : textRules);
}

/** For plain text, without the marks of headings, quotes and lists. */
export function importMarkdownStructure(markdown: string): MarkdownNode[] {
  return runImport(editors.plain(), markdown, [IMAGE, ...ELEMENT_TRANSFORMERS, ...textRules]);
}

type SerializedImageNode = SerializedLexicalNode & { src: string; alt: string };

export class ImageNode extends DecoratorNode<null> {
  __src: string;
  __alt: string;

  constructor(src: string, alt: string, key?: NodeKey) {
    super(key);
    this.__src = src;
    this.__alt = alt;
  }

  exportJSON(): SerializedImageNode {
    return { ...super.exportJSON(), alt: this.__alt, src: this.__src };
  }

  decorate(): null {
    return null;
  }

  static getType(): string {
    return 'image';
  }

  static clone(node: ImageNode): ImageNode {
    return new ImageNode(node.__src, node.__alt, node.__key);
  }

  static importJSON({ src, alt }: SerializedImageNode): ImageNode {
    return $createImageNode(src, alt);
  }
}

export function $createImageNode(src: string, alt: string): ImageNode {
  return $applyNodeReplacement(new ImageNode(src, alt));
}

export const IMAGE: TextMatchTransformer = {
  dependencies: [ImageNode],
  // The address ends at the last ")" before white space or a "(".
  importRegExp: /!\[([^[]*?)\]\(([^(\s]+)\)/,
  regExp: /!\[([^[]*?)\]\(([^(\s]+)\)$/,
  replace: (node, [, alt = '', src = '']) => {
    node.replace($createImageNode(src, alt));
  },
  type: 'text-match',
};

const addressPattern = /(?:https?:\/\/|\bwww\.)\S*[^\s*_~=`.,;:!?'")\]]/i;

/** "_" and "*" within an address start no format. Those after it can still end one. */
const webAddress: TextMatchTransformer = {
  dependencies: [],
  importRegExp: addressPattern,
  regExp: addressPattern,
  replace: () => undefined,
  type: 'text-match',
};

const codePattern = /(?<![\\`])(`+)(?!`)(.+?)(?<!`)\1(?!`)/;

/** The library's own rule misses formats around code, as in "*a* **`b`**". */
const inlineCode: TextMatchTransformer = {
  dependencies: [],
  importRegExp: codePattern,
  regExp: codePattern,
  replace: (node, [, , code = '']) => {
    const written = code.replaceAll(/\\(.)/g, '$1').replace(/^ (.+) $/, '$1');
    node.setTextContent(written).toggleFormat('code');
  },
  type: 'text-match',
};

/** Otherwise, the "*" of "**Door code: `*12#`**" would end the format around it. */
function escapeMarksInCode(text: string): string {
  return text.replaceAll(new RegExp(codePattern, 'g'), (code) => code.replaceAll(/[\\*_~=]/g, '\\$&'));
}

/** The library's own rule begins at the first "[" of a line and misses the formats from there to the link. */
const link: TextMatchTransformer = {
  ...LINK,
  importRegExp: new RegExp(
    String.raw`(?<!\\)` +
      LINK.importRegExp!.source.replace('.+?', String.raw`(?:\\.|[^\\[\]]|(?<!!)\[[^[\]]*\])+`),
  ),
};

const textRules = [
  inlineCode,
  ...TEXT_FORMAT_TRANSFORMERS.filter((rule) => rule !== INLINE_CODE),
  link,
  webAddress,
];

const emailCharacter = '[^<>()[\\]\\\\.,;:\\s@"]';
const emailName = `${emailCharacter}+`;
const emailPattern = new RegExp(
  // Without the look-behind, a long text without spaces takes seconds.
  `(?:(?<!${emailCharacter}\\.?)${emailName}(?:\\.${emailName})*|"[^"]+")@` +
    '(?:\\[\\d{1,3}(?:\\.\\d{1,3}){3}\\]|(?:[a-z\\d-]+\\.)+[a-z]{2,})',
  'i',
);

const matchers: LinkMatcher[] = [
  (text) => getLinkMatch(text, findWebAddress(text)),
  (text) => {
    const match = text.includes('@') ? emailPattern.exec(text) : null;
    return getLinkMatch(text, match ? { index: match.index, length: match[0].length } : undefined);
  },
  (text) => {
    const phone = findPhoneNumber(text);
    if (!phone) return undefined;
    const { index, length, number } = phone;
    return {
      index,
      length,
      text: number.ext ? text.slice(index, index + length) : number.number,
      url: number.number,
    };
  },
];

function getLinkMatch(text: string, match: TextMatch | undefined): LinkMatch | undefined {
  if (!match) return undefined;
  const address = text.slice(match.index, match.index + match.length);
  return { ...match, text: address, url: address };
}

const editors = {
  plain: once(() => createEditor()),
  links: once(() => withLinks(createEditor())),
  linksAndHashtags: once(() => {
    const editor = createEditor();
    // First, so that no link is made inside a hashtag.
    registerLexicalTextEntityHashtag(editor);
    return withLinks(editor);
  }),
};

function createEditor(): LexicalEditor {
  return createHeadlessEditor({
    nodes: [AutoLinkNode, HashtagNode, HeadingNode, ImageNode, LinkNode, ListItemNode, ListNode, QuoteNode],
    onError: (error) => console.error('A formatted text could not be read:', error),
  });
}

function withLinks(editor: LexicalEditor): LexicalEditor {
  registerNodeTransformAutoLink(editor, matchers);
  return editor;
}

function once<Result>(make: () => Result): () => Result {
  let result: Result | undefined;
  return () => (result ??= make());
}

/**
 * A fence that may name a language, lines that don't end with a fence, and a closing line.
 * The library's own rule would also take all that follows an unclosed fence.
 */
const codeBlock = /^( *)(```+)(?!.*`)(?:\S* *\n)?((?:(?!.*\2`* *$).*\n)+) *\2`* *$/gm;

function runImport(editor: LexicalEditor, markdown: string, rules: Transformer[]): MarkdownNode[] {
  const lines = markdown.replaceAll('\r\n', '\n').replaceAll('\t', '    ').split('\n');
  const rest = lines.splice(countQuickLines(lines)).join('\n');
  // A line with both fences is a block, too.
  const text = lines.join('\n').replace(/^( *```)([^`\n]+)``` *$/gm, '$1\n$2\n```');
  const blocks: MarkdownNode[] = [];
  let end = 0;
  for (const { 0: block, 1: indent, 3: code = '', index } of text.matchAll(codeBlock)) {
    blocks.push(...importText(editor, text.slice(end, index), rules));
    blocks.push(asWritten('code', code.replaceAll(new RegExp(`^${indent}`, 'gm'), '').trimEnd()));
    end = index + block.length;
  }
  blocks.push(...importText(editor, text.slice(end), rules));
  if (rest) blocks.push(asWritten('paragraph', rest));
  return blocks;
}

function importText(editor: LexicalEditor, text: string, rules: Transformer[]): MarkdownNode[] {
  if (!text.trim()) return [];
  // Ends a paragraph after 100 lines: the time to join them grows with the square of their number.
  const shortParagraphs = escapeMarksInCode(text).replace(/^(?:.+\n){100}/gm, '$&\n');
  const before = editor.getEditorState();
  editor.update(() => $convertFromMarkdownString(shortParagraphs, rules), { discrete: true });
  const state = editor.getEditorState();
  // After an error, the editor still holds the previous text.
  return state === before ? [asWritten('paragraph', text)] : (state.toJSON().root.children as MarkdownNode[]);
}

function asWritten(type: 'paragraph' | 'code', text: string): MarkdownNode {
  return { type, children: [{ type: 'text', text, format: 0 }] };
}

/** How many lines to import: all, unless a text is malicious or has dozens of pages. */
function countQuickLines(lines: string[]): number {
  let marks = 0;
  const end = lines.findIndex((line, index) => {
    const lineMarks = countMarks(line);
    marks += lineMarks;
    // The time grows with the lines and marks, and with the marks of a line times its length.
    return index === 1000 || marks > 1500 || lineMarks * line.length > 10_000_000;
  });
  return end === -1 ? lines.length : end;
}

/** Counts what may begin a format, a link or a hashtag. */
function countMarks(line: string): number {
  return line.match(/([*_~=`])\1*|[[#\uFF03@+\uFF0B]|:\/\/|www\./gi)?.length ?? 0;
}
