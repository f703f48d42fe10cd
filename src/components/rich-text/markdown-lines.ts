import {
  $generateNodesFromMarkdownString,
  CODE,
  type MultilineElementTransformer,
  type Transformer,
} from '@lexical/markdown';
import {
  $createLineBreakNode,
  $createParagraphNode,
  $createTextNode,
  $isElementNode,
  $isParagraphNode,
  type ElementNode,
  type TextNode,
} from 'lexical';

/**
 * The first rule of every import, to keep it fast for any text: imports long lines in pieces, and leaves the
 * text after too many marks or lines as written.
 */
export function createLineRule(rules: Transformer[]): MultilineElementTransformer {
  let marksLeft = MARKS_MAX;
  let lastFence: number | undefined;
  return {
    type: 'multiline-element',
    dependencies: [],
    regExpStart: /^/,
    replace: () => false,
    handleImportAfterStartMatch: ({ lines, rootNode, startLineIndex }) => {
      const line = lines[startLineIndex] ?? '';
      const marks = countMarks(line);
      marksLeft -= marks + 1;
      if (marksLeft < 0) {
        const rest = $createTextNode(lines.slice(startLineIndex).join('\n'));
        $keepAsWritten(rest);
        rootNode.append($createParagraphNode().append(rest));
        return [true, lines.length - 1];
      }
      // Else an unclosed fence would begin a code block, and the words beside it name its language.
      const isFence = CODE.regExpStart.test(line);
      lastFence ??= lines.findLastIndex((other) => /^ *`{3,}$/.test(other));
      if (isFence && (lastFence > startLineIndex || /`{3}.*`{3}$/.test(line))) return null;
      const weightMax = /`.*[*_~=]/.test(line) ? CODE_LINE_WEIGHT_MAX : LINE_WEIGHT_MAX;
      if (!isFence && getWeight(marks, line.length) <= weightMax) return null;
      const inlineRules = rules.filter(({ type }) => type === 'text-format' || type === 'text-match');
      const pieces = cutLine(line, weightMax).flatMap((piece, index) =>
        $generateNodesFromMarkdownString(piece, index === 0 && !isFence ? rules : inlineRules, true),
      );
      $appendLine(rootNode, pieces.filter($isElementNode));
      return [true, startLineIndex];
    },
  };
}

/** Joins a line's pieces, and the line to the paragraph that it continues. */
function $appendLine(root: ElementNode, [block, ...rest]: ElementNode[]) {
  if (!block) return;
  block.append(...rest.flatMap((piece) => piece.getChildren()));
  const previous = root.getLastChild();
  if ($isParagraphNode(block) && $isParagraphNode(previous) && previous.getTextContentSize() > 0) {
    previous.append($createLineBreakNode(), ...block.getChildren());
  } else {
    root.append(block);
  }
}

/** Excludes a text from links and hashtags. */
export function $keepAsWritten(text: TextNode) {
  text.setMode('token');
}

/** Text after this many marks and lines stays as written; no honest text has so many. */
const MARKS_MAX = 2000;

/** Heavier lines are imported in pieces, as the time grows with the square of the marks. */
const LINE_WEIGHT_MAX = 64;

/** Cuts after each format: around code, only a first one is found. */
const CODE_LINE_WEIGHT_MAX = 1;

/** Counts what may begin a format, a link, a hashtag or a block. */
function countMarks(line: string): number {
  const marks = line.match(/[*_~=`[\\#\uFF03]|&#|\S@|:\/\/|www\.|[+\uFF0B][\s(]*\d|^\s*(?:[>+-]|\d+\.)\s/gi);
  return marks?.length ?? 0;
}

function getWeight(marks: number, length: number): number {
  return marks + length / 64;
}

/** Cuts where no format or link is open, or anywhere when one stays open for very long. */
function cutLine(line: string, weightMax: number): string[] {
  const pieces: string[] = [];
  const open = new Set<string>();
  let start = 0;
  let marks = 0;
  for (const { 0: mark, index } of line.matchAll(/\s|([*_~=`])\1*|[[\]#@]|:\/\/|www\.|\+\d/gi)) {
    const isSpace = !mark.trim();
    const weight = getWeight(marks, index - start);
    if (weight > 4 * LINE_WEIGHT_MAX || (weight > weightMax && isSpace && open.size === 0)) {
      pieces.push(line.slice(start, index));
      open.clear();
      start = index;
      marks = 0;
    }
    if (isSpace) continue;
    marks++;
    const pair = mark === ']' ? '[' : mark;
    if (/^[*_~=`[]/.test(pair) && !open.delete(pair)) open.add(pair);
  }
  return [...pieces, line.slice(start)];
}
