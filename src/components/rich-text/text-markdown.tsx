import { useDeferredValue, type ComponentType, type ReactNode } from 'react';
import { StyleSheet, Text as NativeText, View, type StyleProp, type TextStyle } from 'react-native';

import { fontMedium } from '#/components/fonts';
import { useLinkTo } from '#/components/navigation';
import { useThemeNative, type ThemeNative } from '#/components/theme';
import { build } from '#/device/build';
import { openURLInAppOrEmbedded } from '#/device/open-address';

import { getLinkTarget, getMarkdownBlocks, getTextRuns, type MarkdownNode } from './markdown';
import { ActionLinkPrimary, getSpaceAfterLoneLink, keepDigitOrder } from './text-rich';

type MarkdownParts = {
  Text?: ComponentType<{ children?: ReactNode }>;
  renderHashtag?: (tag: { hashtag: string; value: string }) => ReactNode;
  renderImage?: (image: { alt: string; src: string }) => ReactNode;
  /** The link that the node stands in. */
  link?: Extract<MarkdownNode, { url: string }>;
};

export function TextMarkdown({ children, ...parts }: MarkdownParts & { children?: string | null }) {
  const markdown = children ?? '';
  // A very long text renders slowly: its beginning shows at once.
  const blocks = getMarkdownBlocks(useDeferredValue(markdown, getBeginning(markdown)), {
    hasHashtags: !!parts.renderHashtag,
    hasImages: !!parts.renderImage,
  });
  return (
    <View style={styles.blocks}>
      {blocks.map((node, index) => (
        <TextMarkdownNode key={index} {...parts} node={node} />
      ))}
    </View>
  );
}

function getBeginning(text: string): string | undefined {
  const end = text.indexOf('\n', 4000);
  return end === -1 ? undefined : text.slice(0, end);
}

export function TextMarkdownNode({ node, ...parts }: MarkdownParts & { node: MarkdownNode }) {
  const { Text = NativeText, link, renderHashtag, renderImage } = parts;
  const theme = useThemeNative();
  switch (node.type) {
    case 'paragraph':
      return getTextRuns(node.children).map((run, index) =>
        run[0]?.type === 'image' ? (
          <TextMarkdownNode key={index} {...parts} node={run[0]} />
        ) : (
          <Text key={index}>
            <Nodes {...parts} nodes={run} />
            {getSpaceAfterLoneLink(run)}
          </Text>
        ),
      );
    case 'code':
      return (
        <View style={[styles.code, { backgroundColor: theme.surfaceContainerLow }]}>
          {getTextRuns(node.children).map((run, index) => (
            <Text key={index}>
              <Nodes {...parts} nodes={run} />
            </Text>
          ))}
        </View>
      );
    case 'text': {
      // Within its format: on phones, a screen reader's press reaches only the innermost text.
      const text = link ? <MarkdownLink {...link}>{node.text}</MarkdownLink> : node.text;
      if (!node.format) return text;
      return <NativeText style={getFormatStyle(node.format, theme)}>{text}</NativeText>;
    }
    case 'linebreak':
      return '\n';
    case 'link':
    case 'autolink':
      return <Nodes {...parts} link={node} nodes={node.children} />;
    case 'hashtag':
      return renderHashtag?.({ hashtag: node.text.slice(1), value: node.text });
    case 'image':
      return renderImage && <View style={styles.image}>{renderImage({ alt: node.alt, src: node.src })}</View>;
    default:
      return null;
  }
}

function Nodes({ nodes, ...parts }: MarkdownParts & { nodes: MarkdownNode[] }) {
  return nodes.map((node, index) => <TextMarkdownNode key={index} {...parts} node={node} />);
}

function MarkdownLink({
  type,
  url,
  children,
}: {
  type: 'link' | 'autolink';
  url: string;
  children: ReactNode;
}) {
  const linkTo = useLinkTo();
  const target = getLinkTarget(url, build.linkScheme);
  if (!target) return children;
  return (
    <ActionLinkPrimary
      href={target.href}
      hrefOpenMobile={target.isPage ? (href) => openURLInAppOrEmbedded(href, linkTo) : undefined}
    >
      {type === 'autolink' && target.href.startsWith('tel:') ? keepDigitOrder(children) : children}
    </ActionLinkPrimary>
  );
}

function getFormatStyle(format: number, theme: ThemeNative): StyleProp<TextStyle> {
  const has = (bit: number) => (format & bit) !== 0;
  return [
    has(1) && fontMedium,
    has(2) && styles.italic,
    has(4) && styles.struckThrough,
    has(16) && { backgroundColor: theme.surfaceContainerLow },
    has(128) && { backgroundColor: theme.secondaryContainer },
  ];
}

const styles = StyleSheet.create({
  blocks: { gap: 8 },
  code: { borderRadius: 4, padding: 8 },
  image: { width: '100%', alignItems: 'center', justifyContent: 'center' },
  italic: { fontStyle: 'italic' },
  struckThrough: { textDecorationLine: 'line-through', textDecorationStyle: 'solid' },
});
