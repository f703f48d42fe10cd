import { createCache } from '#/components/cache';
import { isEmailFilledAndValid } from '#/rules/validators';
import { isLocalAddress } from '#/rules/web-addresses';

import { importMarkdown } from './markdown-import.ts';
import { parseLine, splitBlocks } from './markdown-parser.ts';
import { cutLongText, prependHttp, TEXT_LENGTH_MAX } from './text-tokens.ts';

/** `format` is a set of bits: 1 bold, 2 italic, 4 struck through, 16 code, 128 highlighted. */
export type MarkdownNode =
  | { type: 'paragraph' | 'code'; children: MarkdownNode[] }
  | { type: 'link' | 'autolink'; url: string; children: MarkdownNode[] }
  | { type: 'text'; text: string; format: number }
  | { type: 'hashtag'; text: string }
  | { type: 'image'; src: string; alt: string }
  | { type: 'linebreak' };

export function getMarkdownBlocks(
  markdown: string,
  { hasHashtags, hasImages }: { hasHashtags: boolean; hasImages: boolean },
): MarkdownNode[] {
  return blocks(`${hasHashtags},${hasImages}:${markdown}`, () =>
    importMarkdown(markdown, { hasHashtags, hasImages }),
  );
}

export function renderMarkdownToString({
  markdown,
  separator = ' ',
}: {
  markdown?: string | null;
  separator?: string;
}): string {
  if (!markdown) return '';
  return plainTexts(`${separator}:${markdown}`, () =>
    splitBlocks(markdown)
      .flatMap((block) => (typeof block === 'string' ? block.split('\n') : block.map(getPlainText)))
      .join(separator),
  );
}

function getPlainText(line: string): string {
  const text = line.replace(/^ *(?:(?:#{1,6}|>|[-*+]) +)?/, '').trimEnd();
  return parseLine(text, { hasImages: true })
    .map(({ content }) => content)
    .join('');
}

/** One run for each view: an image stands alone, and no text is too long to lay out. */
export function getTextRuns(nodes: MarkdownNode[]): MarkdownNode[][] {
  let run: MarkdownNode[] = [];
  let length = 0;
  const runs = [run];
  const startRun = () => {
    run = [];
    length = 0;
    runs.push(run);
  };
  for (const node of nodes.flatMap(cutLongNode)) {
    if (node.type === 'image') {
      while (isBlank(run.at(-1))) run.pop();
      runs.push([node]);
      startRun();
    } else {
      const isAfterImage = run.length === 0 && runs.length > 1;
      if (isAfterImage && isBlank(node)) continue;
      if (length > TEXT_LENGTH_MAX) startRun();
      run.push(isAfterImage && node.type === 'text' ? { ...node, text: node.text.trimStart() } : node);
      length += getLength(node);
    }
  }
  return runs.filter(({ length: count }) => count > 0);
}

type LinkTarget = {
  href: string;
  /** A web address: the app or its browser opens it. */
  isPage: boolean;
};

export function getLinkTarget(url: string, linkScheme: string): LinkTarget | undefined {
  if (isEmailFilledAndValid(url)) return { href: `mailto:${url}`, isPage: false };
  if (/^\+?[\d\s()-]{5,}$/.test(url)) return { href: `tel:${url}`, isPage: false };
  if (/^(mailto|tel):/i.test(url)) return { href: url, isPage: false };
  const appPrefix = `${linkScheme}://`.toLowerCase();
  // Handed to the system, this link could sign the reader in as its writer.
  if (url.toLowerCase().startsWith(appPrefix)) {
    return { href: `/${url.slice(appPrefix.length)}`, isPage: false };
  }
  return isLocalAddress(url, linkScheme) ? undefined : { href: prependHttp(url), isPage: true };
}

const blocks = createCache<MarkdownNode[]>(100);
const plainTexts = createCache<string>(1000);

function cutLongNode(node: MarkdownNode): MarkdownNode | MarkdownNode[] {
  if (node.type !== 'text' || node.text.length <= TEXT_LENGTH_MAX) return node;
  return cutLongText(node.text).map((text) => ({ ...node, text }));
}

function isBlank(node: MarkdownNode | undefined): boolean {
  return node?.type === 'linebreak' || (node?.type === 'text' && !node.text.trim());
}

function getLength(node: MarkdownNode): number {
  if ('children' in node) return node.children.reduce((length, child) => length + getLength(child), 0);
  return 'text' in node ? node.text.length : 1;
}
