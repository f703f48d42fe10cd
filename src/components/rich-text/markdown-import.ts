import { createHeadlessEditor } from '@lexical/headless';
import { $createLinkNode, AutoLinkNode, LinkNode } from '@lexical/link';
import {
  $applyNodeReplacement,
  $createParagraphNode,
  $createTextNode,
  $getRoot,
  DecoratorNode,
  type ElementNode,
  type LexicalEditor,
  type LexicalNode,
  type NodeKey,
  type SerializedElementNode,
  type SerializedLexicalNode,
} from 'lexical';
import type { Token } from 'markdown-it';

import { once } from '#/components/cache';

import {
  HashtagNode,
  registerLexicalTextEntityHashtag,
  registerNodeTransformAutoLink,
  type LinkMatch,
  type LinkMatcher,
} from './auto-links.ts';
import { parseLine, splitBlocks } from './markdown-parser.ts';
import type { MarkdownNode } from './markdown.ts';
import { findPhoneNumber, findWebAddress, type TextMatch } from './text-tokens.ts';

/** Links and hashtags in the texts become nodes, too. */
export function importMarkdown(
  markdown: string,
  { hasHashtags, hasImages }: { hasHashtags: boolean; hasImages: boolean },
): MarkdownNode[] {
  const end = getQuickLength(markdown);
  const blocks = splitBlocks(markdown.slice(0, end));
  const lines = blocks.flatMap((block) => (typeof block === 'string' ? [] : block));
  const editor = hasHashtags ? editors.linksAndHashtags() : editors.links();
  const before = editor.getEditorState();
  editor.update(
    () => {
      $getRoot()
        .clear()
        .append(...lines.map((line) => $createLine(parseLine(line, { hasImages }))));
    },
    { discrete: true },
  );
  const state = editor.getEditorState();
  // After an error, the editor still holds the previous text.
  if (state === before) return [asWritten('paragraph', markdown)];
  const imported = (state.toJSON().root.children as SerializedElementNode[]).values();
  const nodes = blocks.map((block): MarkdownNode => {
    if (typeof block === 'string') return asWritten('code', block);
    const children = block.flatMap(() => [{ type: 'linebreak' }, ...imported.next().value!.children]);
    return { type: 'paragraph', children: children.slice(1) as MarkdownNode[] };
  });
  return end < markdown.length ? [...nodes, asWritten('paragraph', markdown.slice(end))] : nodes;
}

function asWritten(type: 'paragraph' | 'code', text: string): MarkdownNode {
  return { type, children: [{ type: 'text', text, format: 0 }] };
}

/** All, unless the text is malicious or has dozens of pages: those would take seconds. */
function getQuickLength(markdown: string): number {
  let end = 0;
  let time = 0;
  for (const line of markdown.split('\n')) {
    const count = (pattern: RegExp) => line.match(pattern)?.length ?? 0;
    // Phone numbers take longest.
    const marks = count(/([*_~=`])\1*|[[#\uFF03@\\&]|:\/\/|www\./gi) + 10 * count(/[+\uFF0B]/g);
    time += 2 + marks + (marks * line.length) / 4000 + count(/[#\uFF03@]/g) ** 2 / 200;
    if (time > 4000) return end;
    end += line.length + 1;
  }
  return markdown.length;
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

const formats: Record<string, number> = { strong: 1, em: 2, s: 4, code: 16, mark: 128 };

function $createLine(tokens: Token[]): ElementNode {
  const nodes: LexicalNode[] = [];
  const openFormats = [0];
  let link: LinkNode | undefined;
  const addText = (text: string, format: number) => {
    const node = $createTextNode(text).setFormat(format);
    if (link?.isEmpty()) nodes.push(link);
    if (link) link.append(node);
    else nodes.push(node);
  };
  for (const token of tokens) {
    const { content, nesting, tag, type } = token;
    const format = (openFormats.at(-1) ?? 0) | (formats[tag] ?? 0);
    if (type === 'link_open') {
      link = $createLinkNode(String(token.attrGet('href')));
    } else if (type === 'link_close') {
      // A picture stands alone: its link follows.
      if (link?.isEmpty()) addText(link.getURL(), format);
      link = undefined;
    } else if (type === 'image') {
      nodes.push($createImageNode(String(token.attrGet('src')), content));
    } else if (nesting === 1) {
      openFormats.push(format);
    } else if (nesting === -1) {
      openFormats.pop();
    } else if (content) {
      addText(content, format);
    }
  }
  return $createParagraphNode().append(...nodes);
}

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
    nodes: [AutoLinkNode, HashtagNode, ImageNode, LinkNode],
    onError: (error) => console.error('A formatted text could not be read:', error),
  });
}

function withLinks(editor: LexicalEditor): LexicalEditor {
  registerNodeTransformAutoLink(editor, matchers);
  return editor;
}
