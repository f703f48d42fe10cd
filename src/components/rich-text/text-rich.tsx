import { Children, createContext, Fragment, useContext, type ComponentType, type ReactNode } from 'react';
import { Text as NativeText, type TextProps } from 'react-native';

import { useLinkTo } from '#/components/navigation';
import { usePress } from '#/components/press';
import { useThemeNative } from '#/components/theme';
import { isRightToLeft } from '#/device/direction';
import { openURLInAppOrEmbedded, openURLWithSystem } from '#/device/open-address';

import { getTextBlocks, prependHttp, type TextToken } from './text-tokens';

type ActionLinkProps = Omit<TextProps, 'onPress'> & {
  href?: string;
  /** Opens addresses that aren't paths of the app. */
  hrefOpenMobile?: (href: string) => void;
  isDisabled?: boolean;
  onPress?: () => void;
  styleColor?: string;
};

/** What holding a link does. By default nothing, so that it doesn't open while its text is selected. */
export const LinkLongPressContext = createContext(() => {});

export function ActionLink({
  href,
  hrefOpenMobile = openURLWithSystem,
  isDisabled,
  onPress,
  style,
  styleColor,
  ...props
}: ActionLinkProps) {
  const { onBackground, onSurface38 } = useThemeNative();
  const press = usePress({ href, onPress }, { openOutside: hrefOpenMobile });
  const longPress = useContext(LinkLongPressContext);
  return (
    <NativeText
      role="link"
      {...props}
      aria-disabled={isDisabled}
      onPress={isDisabled ? undefined : press}
      onLongPress={href ? longPress : undefined}
      style={[style, { color: isDisabled ? onSurface38 : styleColor || onBackground }]}
    />
  );
}

export function ActionLinkPrimary(props: ActionLinkProps) {
  return <ActionLink {...props} styleColor={useThemeNative().primary} />;
}

export function ActionLinkOnPrimary(props: ActionLinkProps) {
  return <ActionLink {...props} styleColor={useThemeNative().onPrimary} />;
}

type RichTextParts = {
  ActionLink?: ComponentType<ActionLinkProps>;
  Text?: ComponentType<{ children?: ReactNode }>;
  renderHashtag?: (token: TextToken) => ReactNode;
  renderMention?: (token: TextToken) => ReactNode;
};

/** Without `Text`, it belongs inside a text. */
export function TextRich({ children, ...parts }: RichTextParts & { children?: ReactNode }) {
  const Text = parts.Text ?? Fragment;
  if (Array.isArray(children)) {
    return (
      <Text>
        {Children.map(children, (child) =>
          typeof child === 'string' ? <TextRich {...parts}>{child}</TextRich> : child,
        )}
      </Text>
    );
  }
  if (typeof children !== 'string') return <Text>{children}</Text>;
  // Phones would draw an empty line after a last line break.
  const text = children.endsWith('\n') ? children.trimEnd() : children;
  return getTextBlocks(text).map((tokens, blockIndex) => (
    <Text key={blockIndex}>
      {tokens.map((token, index) => (
        <TextRichNode key={index} {...parts} node={token} />
      ))}
      {getSpaceAfterLoneLink(tokens)}
    </Text>
  ));
}

/** Android's screen reader can't press a link that is the whole text. */
export function getSpaceAfterLoneLink(nodes: readonly { type: string }[]): string | undefined {
  return nodes.length === 1 && nodes[0]!.type !== 'text' ? ' ' : undefined;
}

export function TextRichNode({
  ActionLink: Link = ActionLinkPrimary,
  Text = Fragment,
  node,
  renderHashtag,
  renderMention,
}: RichTextParts & { node: TextToken }) {
  const { type, value } = node;
  if (type === 'link') {
    return (
      <Text>
        <WebLink Link={Link} address={value} />
      </Text>
    );
  }
  if (type === 'email' || type === 'phone') {
    return (
      <Text>
        {type === 'email' ? (
          <Link href={`mailto:${value}`}>{value}</Link>
        ) : (
          <Link href={`tel:${value}`}>{keepDigitOrder(value)}</Link>
        )}
      </Text>
    );
  }
  if (type === 'hashtag' && renderHashtag) return <Text>{renderHashtag(node)}</Text>;
  if (type === 'mention' && renderMention) return <Text>{renderMention(node)}</Text>;
  return value;
}

export function keepDigitOrder(number: ReactNode): ReactNode {
  if (!isRightToLeft()) return number;
  return (
    <>
      {'\u2066'}
      {number}
      {'\u2069'}
    </>
  );
}

function WebLink({ Link, address }: { Link: ComponentType<ActionLinkProps>; address: string }) {
  const linkTo = useLinkTo();
  return (
    <Link href={prependHttp(address)} hrefOpenMobile={(href) => openURLInAppOrEmbedded(href, linkTo)}>
      {address}
    </Link>
  );
}
