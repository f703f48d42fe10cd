/** A piece of formatted text. `format` is a set of bits: 1 bold, 2 italic, 4 struck through, 16 code, 128 highlighted. */
export type MarkdownNode =
  | { type: 'paragraph' | 'code' | 'heading' | 'quote' | 'list' | 'listitem'; children: MarkdownNode[] }
  | { type: 'link' | 'autolink'; url: string; children: MarkdownNode[] }
  | { type: 'text'; text: string; format: number }
  | { type: 'hashtag'; text: string }
  | { type: 'image'; src: string; alt: string }
  | { type: 'linebreak' };

/** The blocks of a markdown text. Hashtags and images are plain text unless asked for. */
export function getMarkdownBlocks(
  markdown: string,
  { hasHashtags, hasImages }: { hasHashtags: boolean; hasImages: boolean },
): MarkdownNode[] {
  return blocks(markdown, `${hasHashtags},${hasImages}`, () =>
    loadEditor().importMarkdown(markdown, { hasHashtags, hasImages }),
  );
}

/** The plain text of a markdown text, its blocks, lines and list entries joined by `separator`. */
export function renderMarkdownToString({
  markdown,
  separator = ' ',
}: {
  markdown?: string | null;
  separator?: string;
}): string {
  if (!markdown) return '';
  return plainTexts(markdown, separator, () =>
    joinTexts(loadEditor().importMarkdownStructure(markdown), separator, separator),
  );
}

const blocks = createMemory<MarkdownNode[]>(100);
const plainTexts = createMemory<string>(1000);

function joinTexts(nodes: MarkdownNode[], between: string, separator: string): string {
  return nodes.map((node) => getText(node, separator)).join(between);
}

function getText(node: MarkdownNode, separator: string): string {
  if ('children' in node) return joinTexts(node.children, node.type === 'list' ? separator : '', separator);
  if (node.type === 'linebreak') return separator;
  return node.type === 'image' ? node.alt : node.text.replaceAll('\n', separator);
}

/** The editor is large and most screens show no markdown: it is loaded for the first text. */
function loadEditor() {
  return require('#/components/markdown-editor') as typeof import('./markdown-editor.ts');
}

/** Keeps the newest results: rows ask again at every draw, and a search at every key. */
function createMemory<Result>(size: number) {
  const results = new Map<string, Result>();
  return (text: string, options: string, make: () => Result): Result => {
    const key = `${options}:${text}`;
    const known = results.get(key);
    if (known !== undefined) return known;
    const result = make();
    const [oldest] = results.keys();
    if (results.size >= size && oldest !== undefined) results.delete(oldest);
    results.set(key, result);
    return result;
  };
}
