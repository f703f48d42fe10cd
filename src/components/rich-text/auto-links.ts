import { $createAutoLinkNode, $isAutoLinkNode, $isLinkNode, type AutoLinkNode } from '@lexical/link';
import { registerLexicalTextEntity } from '@lexical/text';
import {
  $applyNodeReplacement,
  $createTextNode,
  $getSelection,
  $isElementNode,
  $isLineBreakNode,
  $isNodeSelection,
  $isRangeSelection,
  $isTextNode,
  TextNode,
  type ElementNode,
  type LexicalEditor,
  type LexicalNode,
} from 'lexical';

import { findHashtag } from './text-tokens.ts';

export type LinkMatch = {
  index: number;
  length: number;
  /** Shown in place of the matched characters. */
  text: string;
  url: string;
  attributes?: { rel?: string; target?: string };
};

export type LinkMatcher = (text: string) => LinkMatch | undefined;

/** A separate node type, so that no hashtag becomes part of a link. */
export class HashtagNode extends TextNode {
  $config() {
    return this.config('hashtag', { extends: TextNode });
  }

  isTextEntity(): true {
    return true;
  }
}

export function registerNodeTransformAutoLink(
  editor: LexicalEditor,
  matchers: readonly LinkMatcher[],
): () => void {
  return editor.registerNodeTransform(TextNode, (node) => {
    const parent = node.getParent();
    if (isLinked(parent)) {
      handleLinkEdit(parent, matchers);
    } else if (!$isLinkNode(parent)) {
      const isAfterLink = $isAutoLinkNode(node.getPreviousSibling());
      if (node.isSimpleText() && (startsWithSeparator(node.getTextContent()) || !isAfterLink)) {
        $handleLinkCreation(getTextNodesToMatch(node), matchers);
      }
      handleBadNeighbors(node, matchers);
    }
  });
}

export function registerLexicalTextEntityHashtag(editor: LexicalEditor): () => void {
  const removals = registerLexicalTextEntity(editor, getHashtagMatch, HashtagNode, $createHashtagNode_);
  return () => removals.forEach((remove) => remove());
}

function getHashtagMatch(text: string): { start: number; end: number } | null {
  const match = findHashtag(text);
  return match ? { start: match.index, end: match.index + match.length } : null;
}

function $createHashtagNode_(node: TextNode): HashtagNode {
  return $applyNodeReplacement(new HashtagNode(node.getTextContent()));
}

function isLinked(node: LexicalNode | null): node is AutoLinkNode {
  return $isAutoLinkNode(node) && !node.getIsUnlinked();
}

function isPlainText(node: LexicalNode | null): node is TextNode {
  return $isTextNode(node) && node.isSimpleText();
}

/** The first matcher with a match wins, even if another would match earlier in the text. */
function findFirstMatch(text: string, matchers: readonly LinkMatcher[]): LinkMatch | undefined {
  for (const matcher of matchers) {
    const match = matcher(text);
    if (match) return match;
  }
  return undefined;
}

/** Compares lengths, since `match.text` lacks a phone number's spaces. */
function findWholeMatch(text: string, matchers: readonly LinkMatcher[]): LinkMatch | undefined {
  const match = findFirstMatch(text, matchers);
  return match?.index === 0 && match.length === text.length ? match : undefined;
}

function isSeparator(character: string): boolean {
  return /^[.,;\s]$/.test(character);
}

function startsWithSeparator(text: string): boolean {
  return isSeparator(text.charAt(0));
}

function endsWithSeparator(text: string): boolean {
  return isSeparator(text.charAt(text.length - 1));
}

function startsWithTLD(text: string, isEmail: boolean): boolean {
  return (isEmail ? /^\.[a-z]{2}/i : /^\.[a-z\d]/i).test(text);
}

function isPreviousNodeValid(node: LexicalNode): boolean {
  const previous = node.getPreviousSibling();
  const neighbor = $isElementNode(previous) ? previous.getLastDescendant() : previous;
  return (
    neighbor === null ||
    $isLineBreakNode(neighbor) ||
    ($isTextNode(neighbor) && endsWithSeparator(neighbor.getTextContent()))
  );
}

function isNextNodeValid(node: LexicalNode): boolean {
  const next = node.getNextSibling();
  const neighbor = $isElementNode(next) ? next.getFirstDescendant() : next;
  return (
    neighbor === null ||
    $isLineBreakNode(neighbor) ||
    ($isTextNode(neighbor) && startsWithSeparator(neighbor.getTextContent()))
  );
}

function isContentAroundIsValid(
  start: number,
  end: number,
  text: string,
  nodes: readonly TextNode[],
): boolean {
  const [first] = nodes;
  const last = nodes.at(-1);
  if (!first || !last) return false;
  const isStartValid = start > 0 ? isSeparator(text.charAt(start - 1)) : isPreviousNodeValid(first);
  const isEndValid = end < text.length ? isSeparator(text.charAt(end)) : isNextNodeValid(last);
  return isStartValid && isEndValid;
}

/** An address may span several text nodes, but not many: a malicious text would take seconds. */
function getTextNodesToMatch(node: TextNode): TextNode[] {
  const nodes = [node];
  for (let next = node.getNextSibling(); isPlainText(next); next = next.getNextSibling()) {
    nodes.push(next);
    if (nodes.length > 5 || /\s/.test(next.getTextContent())) break;
  }
  return nodes;
}

function extractMatchingNodes(nodes: readonly TextNode[], start: number, end: number) {
  const matching: TextNode[] = [];
  const after: TextNode[] = [];
  let matchingOffset = 0;
  let offset = 0;
  for (const node of nodes) {
    const nodeEnd = offset + node.getTextContentSize();
    if (nodeEnd <= start) matchingOffset = nodeEnd;
    else if (offset >= end) after.push(node);
    else matching.push(node);
    offset = nodeEnd;
  }
  return { matching, matchingOffset, after };
}

function $handleLinkCreation(nodes: TextNode[], matchers: readonly LinkMatcher[]) {
  let currentNodes = nodes;
  let currentText = getText(nodes);
  let passed = 0;
  let match: LinkMatch | undefined;
  while ((match = findFirstMatch(currentText.slice(passed), matchers))) {
    const start = passed + match.index;
    const end = start + match.length;
    const { matching, matchingOffset, after } = extractMatchingNodes(currentNodes, start, end);
    const shownText = matching.length === 1 ? match.text : currentText.slice(start, end);
    // A link whose own text doesn't match would be undone and created again forever.
    if (
      isContentAroundIsValid(start, end, currentText, currentNodes) &&
      findWholeMatch(shownText, matchers)
    ) {
      // So that other matchers also check the text before this match.
      currentNodes[0]?.markDirty();
      const rest = $createAutoLinkNode_(matching, start - matchingOffset, end - matchingOffset, match);
      currentNodes = rest ? [rest, ...after] : after;
      currentText = currentText.slice(end);
      passed = 0;
    } else {
      passed = end;
    }
  }
}

function $createAutoLinkNode_(
  nodes: readonly TextNode[],
  start: number,
  end: number,
  match: LinkMatch,
): TextNode | undefined {
  const [firstNode, ...otherNodes] = nodes;
  if (!firstNode) return undefined;
  const link = $createAutoLinkNode(match.url, match.attributes);

  if (otherNodes.length === 0) {
    const pieces = start === 0 ? firstNode.splitText(end) : firstNode.splitText(start, end).slice(1);
    const [linked, rest] = pieces;
    if (!linked) return undefined;
    link.append($createTextLike(linked, match.text));
    linked.replace(link);
    return rest;
  }

  let offset = firstNode.getTextContentSize();
  const linked = start === 0 ? firstNode : firstNode.splitText(start)[1];
  if (!linked) return undefined;
  const moved: TextNode[] = [];
  let rest: TextNode | undefined;
  for (const node of otherNodes) {
    const size = node.getTextContentSize();
    if (offset + size <= end) {
      moved.push(node);
    } else {
      const [inside, outside] = node.splitText(end - offset);
      if (inside) moved.push(inside);
      rest = outside;
    }
    offset += size;
  }
  const text = $createTextLike(linked, linked.getTextContent());
  link.append(text, ...moved);
  $moveSelection(linked, text);
  linked.replace(link);
  return rest;
}

function $createTextLike(node: TextNode, text: string): TextNode {
  return $createTextNode(text)
    .setFormat(node.getFormat())
    .setDetail(node.getDetail())
    .setStyle(node.getStyle());
}

function $moveSelection(from: TextNode, to: TextNode) {
  const selection = $getSelection();
  if (!selection?.getNodes().find($isTextNode)?.is(from)) return;
  if ($isRangeSelection(selection)) to.select(selection.anchor.offset, selection.focus.offset);
  else if ($isNodeSelection(selection)) to.select(0, to.getTextContentSize());
}

function handleLinkEdit(link: AutoLinkNode, matchers: readonly LinkMatcher[]) {
  const match = link.getChildren().every(isPlainText) && findWholeMatch(link.getTextContent(), matchers);
  if (!match || !isPreviousNodeValid(link) || !isNextNodeValid(link)) {
    replaceWithChildren(link);
    return;
  }
  if (link.getURL() !== match.url) link.setURL(match.url);
  if (match.attributes) {
    const { rel = null, target = null } = match.attributes;
    if (link.getRel() !== rel) link.setRel(rel);
    if (link.getTarget() !== target) link.setTarget(target);
  }
}

/** Text that was written right before or after a link may belong to its address. */
function handleBadNeighbors(node: TextNode, matchers: readonly LinkMatcher[]) {
  const previous = node.getPreviousSibling();
  const next = node.getNextSibling();
  const text = node.getTextContent();
  if (isLinked(previous)) {
    // A dot and a letter may also start a new sentence: the link then stays.
    const isDomain =
      startsWithTLD(text, previous.isEmailURI()) &&
      findWholeMatch(previous.getTextContent() + text, matchers);
    if (isDomain || !startsWithSeparator(text)) {
      previous.append(node);
      handleLinkEdit(previous, matchers);
    }
  }
  if (isLinked(next) && !endsWithSeparator(text)) replaceWithChildren(next);
}

function replaceWithChildren(element: ElementNode): LexicalNode[] {
  const children = element.getChildren();
  let last: LexicalNode = element;
  for (const child of children) {
    last.insertAfter(child);
    last = child;
  }
  element.remove();
  return children;
}

function getText(nodes: readonly TextNode[]): string {
  return nodes.map((node) => node.getTextContent()).join('');
}
