import { $isCodeNode, CodeNode } from '@lexical/code';
import { createHeadlessEditor } from '@lexical/headless';
import { AutoLinkNode, LinkNode } from '@lexical/link';
import { ListItemNode, ListNode } from '@lexical/list';
import {
  $convertFromMarkdownString,
  CODE,
  LINK,
  TEXT_FORMAT_TRANSFORMERS,
  TRANSFORMERS,
  type TextMatchTransformer,
  type Transformer,
} from '@lexical/markdown';
import { HeadingNode, QuoteNode } from '@lexical/rich-text';
import {
  $applyNodeReplacement,
  $getRoot,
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
import { $keepAsWritten, createLineRule } from './markdown-lines.ts';
import type { MarkdownNode } from './markdown.ts';
import { findPhoneNumber, findWebAddress, type TextMatch } from './text-tokens.ts';

/** For rendering: formats, code and links; headings, quotes and lists keep their markers. */
export function importMarkdown(
  markdown: string,
  { hasHashtags, hasImages }: { hasHashtags: boolean; hasImages: boolean },
): MarkdownNode[] {
  const rules = [...(hasImages ? [IMAGE] : []), CODE, ...TEXT_FORMAT_TRANSFORMERS, LINK, webAddress];
  return runImport(hasHashtags ? editors.linksAndHashtags() : editors.links(), markdown, rules);
}

/** For plain text: all blocks, with headings, quotes and lists, but without automatic links. */
export function importMarkdownStructure(markdown: string): MarkdownNode[] {
  return runImport(editors.plain(), markdown, [IMAGE, ...TRANSFORMERS, webAddress]);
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
  // The address ends at the last ")" before white space: it may contain others.
  importRegExp: /!\[([^[]*?)\]\(([^(\s]+)\)/,
  regExp: /!\[([^[]*?)\]\(([^(\s]+)\)$/,
  replace: (node, [, alt = '', src = '']) => {
    node.replace($createImageNode(src, alt));
  },
  type: 'text-match',
};

const addressPattern = /(?:https?:\/\/|\bwww\.)\S*[^\s*_~=`.,;:!?'")\]]/i;

/** Keeps "_" and "*" in an address from starting a format. Marks after it can still end one. */
const webAddress: TextMatchTransformer = {
  dependencies: [],
  importRegExp: addressPattern,
  regExp: addressPattern,
  replace: () => undefined,
  type: 'text-match',
};

const emailName = '[^<>()[\\]\\\\.,;:\\s@"]+';
const emailPattern = new RegExp(
  `(?:${emailName}(?:\\.${emailName})*|"[^"]+")@` +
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
    nodes: [
      AutoLinkNode,
      CodeNode,
      HashtagNode,
      HeadingNode,
      ImageNode,
      LinkNode,
      ListItemNode,
      ListNode,
      QuoteNode,
    ],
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

function runImport(editor: LexicalEditor, markdown: string, rules: Transformer[]): MarkdownNode[] {
  if (!markdown.trim()) return [];
  const text = markdown.replaceAll('\r\n', '\n').replaceAll('\t', '    ');
  const before = editor.getEditorState();
  editor.update(
    () => {
      $convertFromMarkdownString(text, [createLineRule(rules), ...rules]);
      for (const block of $getRoot().getChildren()) {
        if ($isCodeNode(block)) block.getAllTextNodes().forEach($keepAsWritten);
      }
    },
    { discrete: true },
  );
  const state = editor.getEditorState();
  // After an error, the editor still holds the previous text.
  if (state === before) return [{ type: 'paragraph', children: [{ type: 'text', text, format: 0 }] }];
  return state.toJSON().root.children as unknown as MarkdownNode[];
}
