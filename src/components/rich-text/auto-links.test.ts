import { createHeadlessEditor } from '@lexical/headless';
import { $isAutoLinkNode, AutoLinkNode, LinkNode } from '@lexical/link';
import { $createParagraphNode, $createTextNode, $getRoot, type ParagraphNode } from 'lexical';
import { expect, test } from 'vitest';

import { registerNodeTransformAutoLink, type LinkMatcher } from './auto-links.ts';

const findAddress: LinkMatcher = (text) => {
  const match = /www\.[a-z]+\.[a-z]{2,}(\.[a-z]{2,})?/.exec(text);
  return match ? { index: match.index, length: match[0].length, text: match[0], url: match[0] } : undefined;
};

/** Edits a paragraph whose text "www.a.com" is a link already. The result shows links in brackets. */
function edit(change: (paragraph: ParagraphNode) => unknown): string {
  const editor = createHeadlessEditor({
    nodes: [AutoLinkNode, LinkNode],
    onError: (error) => {
      throw error;
    },
  });
  registerNodeTransformAutoLink(editor, [findAddress]);
  const paragraph = () => $getRoot().getFirstChildOrThrow() as ParagraphNode;
  editor.update(() => void $getRoot().append($createParagraphNode().append($createTextNode('www.a.com'))), {
    discrete: true,
  });
  editor.update(() => void change(paragraph()), { discrete: true });
  return editor.read(() =>
    paragraph()
      .getChildren()
      .map((node) => ($isAutoLinkNode(node) ? `[${node.getURL()}]` : node.getTextContent()))
      .join(''),
  );
}

test.each([
  [', b', '[www.a.com], b'],
  ['!', 'www.a.com!'],
  ['.uk', '[www.a.com.uk]'],
  ['.5 km', '[www.a.com].5 km'],
])('%j written after a link gives %j', (text, result) => {
  expect(edit((paragraph) => paragraph.append($createTextNode(text)))).toBe(result);
});

test('a link is undone when a letter is written before it, or its text is no longer an address', () => {
  expect(edit((paragraph) => paragraph.splice(0, 0, [$createTextNode('b')]))).toBe('bwww.a.com');
  expect(edit((paragraph) => paragraph.getAllTextNodes()[0]?.setTextContent('www.b'))).toBe('www.b');
});
