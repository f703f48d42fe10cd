import {
  useState,
  type ComponentProps,
  type ComponentRef,
  type ComponentType,
  type ReactNode,
  type Ref,
} from 'react';
import {
  RefreshControl,
  ScrollView,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
  type ScrollViewProps,
  type StyleProp,
  type ViewProps,
  type ViewStyle,
} from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import {
  initialWindowMetrics,
  SafeAreaProvider,
  SafeAreaView as NativeSafeAreaView,
  useSafeAreaFrame,
  useSafeAreaInsets,
  type NativeSafeAreaViewProps,
} from 'react-native-safe-area-context';

import { cardShadow } from '#/device/shadows';

import { ACTION_ICON_SIZE } from './buttons';
import { fontMaterialStyles } from './fonts';
import { MaterialIconOnSurfaceVariant } from './icons';
import { isEmptyNode } from './nodes';
import { Pressable } from './pressable';
import type { RefreshProps } from './pull';
import { BUTTON_FULL_HEIGHT } from './row-heights';
import { Spinner } from './spinner';
import { fixedColors, useThemeNative } from './theme';

export function getMediaMobileMaxWidth(): number {
  return 735;
}

/** No phone held upright is wider. */
export function getScreenMobileMaxWidth(): number {
  return 440;
}

export function getButtonSmallMaxWidth(): number {
  return 285;
}

export function withSafeAreaProviders<Props extends object>(Screen: ComponentType<Props>) {
  return function SafeAreaScreen(props: Props) {
    return (
      <SafeAreaProvider initialMetrics={initialWindowMetrics}>
        <Screen {...props} />
      </SafeAreaProvider>
    );
  };
}

export function gestureHandlerRootHOC<Props extends object>(Component: ComponentType<Props>) {
  return function GestureRoot(props: Props) {
    return (
      <GestureHandlerRootView style={styles.fill}>
        <Component {...props} />
      </GestureHandlerRootView>
    );
  };
}

type SafeAreaViewProps = Omit<NativeSafeAreaViewProps, 'style'>;

export function SafeAreaView(props: SafeAreaViewProps) {
  return <NativeSafeAreaView {...props} style={styles.fill} />;
}

export function PageViewColumn100vh(props: SafeAreaViewProps & { limitHeight?: boolean }) {
  const { limitHeight: _, ...viewProps } = props;
  return <SafeAreaView {...viewProps} />;
}

export function PageBodySections(props: ComponentProps<typeof PageScrollView>) {
  return (
    <SafeAreaView edges={['right', 'left']}>
      <PageScrollView {...props} />
    </SafeAreaView>
  );
}

export type ScrollViewHandle = ComponentRef<typeof ScrollView>;

export function PageScrollView({
  onRefresh,
  refreshing,
  ...props
}: Omit<ScrollViewProps, 'style' | 'refreshControl'> & RefreshProps & { ref?: Ref<ScrollViewHandle> }) {
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      {...props}
      refreshControl={useRefreshControl({ onRefresh, refreshing })}
      style={styles.fill}
    />
  );
}

/** Changes nothing: marks content that should have a maximum width on large screens. */
export function SectionMaxWidth({ children }: { children?: ReactNode }) {
  return children;
}

export function ViewStickyBottom({
  children,
}: {
  children?: ReactNode;
  /** Ignored. */
  className?: string;
}) {
  const { background, surfaceVariant } = useThemeNative();
  return (
    <NativeSafeAreaView
      edges={['bottom']}
      style={[styles.stickyBottom, { backgroundColor: background, borderTopColor: surfaceVariant }]}
    >
      {children}
    </NativeSafeAreaView>
  );
}

export function SectionGroup({
  children,
  header,
  headerIsLarge,
  isCardView,
  contentIsPadding,
  isLoading,
  footer,
  footerError,
  footerWarning,
  hideMarginBottom,
  isPaddingLeftAndroid = true,
}: {
  children?: ReactNode;
  header?: string;
  headerIsLarge?: boolean;
  isCardView?: boolean;
  /** Only with `isCardView`. */
  contentIsPadding?: boolean;
  isLoading?: boolean;
  footer?: ReactNode;
  footerError?: ReactNode;
  footerWarning?: ReactNode;
  hideMarginBottom?: boolean;
  isPaddingLeftAndroid?: boolean;
}) {
  const theme = useThemeNative();
  const footers = [
    { text: footer, color: theme.onSurfaceVariant },
    { text: footerError, color: theme.error },
    { text: footerWarning, color: fixedColors.warning },
  ].filter(({ text }) => !isEmptyNode(text));
  const content = (isLoading || !isEmptyNode(children)) && (
    <>
      {isLoading && <SectionLoadingWithHeight />}
      {children}
    </>
  );
  return (
    <View style={getSectionStyle(header, hideMarginBottom)}>
      {!!header && (
        <SectionGroupHeader
          label={header}
          isLarge={headerIsLarge}
          isPaddingLeftAndroid={isPaddingLeftAndroid}
        />
      )}
      {content &&
        (isCardView ? (
          <MaterialCard style={[styles.sectionCard, contentIsPadding && styles.sectionCardPadded]}>
            {content}
          </MaterialCard>
        ) : (
          <View>{content}</View>
        ))}
      {footers.length > 0 && (
        <View style={styles.footers}>
          {footers.map(({ text, color }) => (
            <TextWrapper key={color} isPaddingLeftAndroid={isPaddingLeftAndroid}>
              <Text style={[fontMaterialStyles.textAppearanceBodySmall, { color }]}>{text}</Text>
            </TextWrapper>
          ))}
        </View>
      )}
    </View>
  );
}

/** For content that loads anew: if the page got shorter meanwhile, it would move under the finger, and stay there. */
export function SteadyHeight({ children, isLoading }: { children: ReactNode; isLoading: boolean }) {
  const [height, setHeight] = useState(0);
  // At the end of a long page, its spinner must stay in view. With the page's header and button, that takes 200.
  const heightMax = useWindowDimensions().height - 200;
  return (
    <View
      style={isLoading && { minHeight: Math.min(height, heightMax) }}
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
    >
      {children}
    </View>
  );
}

export function SectionGroupTransparent({
  children,
  header,
  headerButtons,
  headerIsLargeAndroid,
  hideMarginBottom,
  ...headerProps
}: Omit<SectionGroupHeaderProps, 'label' | 'isLarge' | 'labelButtons'> & {
  children?: ReactNode;
  header?: string;
  headerButtons?: ReactNode;
  headerIsLargeAndroid?: boolean;
  hideMarginBottom?: boolean;
}) {
  return (
    <View style={getSectionStyle(header, hideMarginBottom)}>
      {!!header && (
        <SectionGroupHeader
          {...headerProps}
          label={header}
          isLarge={headerIsLargeAndroid}
          labelButtons={headerButtons}
        />
      )}
      {children}
    </View>
  );
}

type SectionGroupHeaderProps = Omit<ViewProps, 'style'> & {
  label?: string;
  isLarge?: boolean;
  isPaddingLeftAndroid?: boolean;
  labelButtons?: ReactNode;
  buttonRight?: ReactNode;
  styleColor?: string;
  onPress?: () => void;
};

export function SectionGroupHeader({
  label,
  isLarge,
  isPaddingLeftAndroid,
  labelButtons,
  buttonRight,
  styleColor,
  onPress,
  ...props
}: SectionGroupHeaderProps) {
  const { onBackground } = useThemeNative();
  const textStyle = isLarge
    ? fontMaterialStyles.textAppearanceHeadlineSmall
    : fontMaterialStyles.textAppearanceTitleSmall;
  const content = (
    <>
      {isPaddingLeftAndroid && <View style={styles.headerIndent} />}
      <View style={styles.headerLabel}>
        <Text role="heading" style={[textStyle, styles.headerText, { color: styleColor || onBackground }]}>
          {label}
        </Text>
        {labelButtons}
      </View>
      {!isEmptyNode(buttonRight) && <View style={styles.row}>{buttonRight}</View>}
    </>
  );
  return onPress ? (
    <Pressable role="button" {...props} onPress={onPress} style={styles.header}>
      {content}
    </Pressable>
  ) : (
    <View {...props} style={styles.header}>
      {content}
    </View>
  );
}

export function MaterialCard({
  children,
  isDisabled,
  style,
  ...props
}: ViewProps & { isDisabled?: boolean }) {
  const { surface, surfaceContainerLow, surfaceVariant38 } = useThemeNative();
  const layer = { backgroundColor: isDisabled ? surfaceContainerLow : surfaceVariant38 };
  return (
    <View {...props} style={[styles.card, { backgroundColor: surface }, style]}>
      <View style={[StyleSheet.absoluteFill, layer]} />
      {children}
    </View>
  );
}

export function SectionLoadingWithHeight({
  styleHeight = BUTTON_FULL_HEIGHT,
  ...props
}: Omit<ViewProps, 'style'> & { styleHeight?: number }) {
  return (
    <View {...props} style={[styles.loading, { height: styleHeight }]}>
      <Spinner />
    </View>
  );
}

export function TextWrapper({
  children,
  iconLeftNameAndroid,
  isPaddingLeftAndroid,
  style,
  ...props
}: ViewProps & { iconLeftNameAndroid?: string; isPaddingLeftAndroid?: boolean }) {
  return (
    <View {...props} style={[styles.textRow, style]}>
      {(!!iconLeftNameAndroid || isPaddingLeftAndroid) && (
        <View style={styles.textIcon}>
          {!!iconLeftNameAndroid && (
            <MaterialIconOnSurfaceVariant name={iconLeftNameAndroid} size={ACTION_ICON_SIZE} />
          )}
        </View>
      )}
      <View style={styles.textContent}>{children}</View>
    </View>
  );
}

export function SectionFooterCenter({ children, ...props }: ViewProps & { isPaddingLeftAndroid?: boolean }) {
  const { onSurfaceVariant } = useThemeNative();
  return (
    <TextWrapper {...props}>
      <Text
        style={[fontMaterialStyles.textAppearanceBodySmall, styles.textCenter, { color: onSurfaceVariant }]}
      >
        {children}
      </Text>
    </TextWrapper>
  );
}

export function SectionSeparator({ styleInsetHorizontal = 16 }: { styleInsetHorizontal?: number }) {
  const { surfaceVariant } = useThemeNative();
  return (
    <View
      style={[styles.separator, { marginHorizontal: styleInsetHorizontal, borderTopColor: surfaceVariant }]}
    />
  );
}

export function useSafeAreaWidth(): number {
  const { width } = useScreenFrame();
  const { left, right } = useSafeAreaInsets();
  return width - left - right;
}

/** In a browser, a covered screen measures 0: it then keeps its last size, or has the window's. */
export function useScreenFrame(): { width: number; height: number } {
  const frame = useSafeAreaFrame();
  const window = useWindowDimensions();
  const [shown, setShown] = useState(frame);
  if (frame.width > 0 && frame !== shown) setShown(frame);
  return shown.width > 0 ? shown : window;
}

export function FlexboxRowWrapperWithPadding({
  stylePaddingHorizontal = 8,
  stylePaddingVertical = 8,
  ...props
}: Omit<ViewProps, 'style'> & { stylePaddingHorizontal?: number; stylePaddingVertical?: number }) {
  return (
    <View
      {...props}
      style={[
        styles.grid,
        { paddingHorizontal: stylePaddingHorizontal, paddingVertical: stylePaddingVertical },
      ]}
    />
  );
}

type GridCellProps = Omit<ViewProps, 'style'> & { safeAreaWidth: number; styleMaxWidth?: number };

/** Small tiles: two columns on a phone. */
export function FlexboxBox4({
  safeAreaWidth,
  styleMaxWidth = getButtonSmallMaxWidth(),
  ...props
}: GridCellProps) {
  return <View {...props} style={getCellStyle(Math.ceil((safeAreaWidth - 24) / styleMaxWidth))} />;
}

/** Large tiles: one column on a phone. */
export function FlexboxBox8({ safeAreaWidth, styleMaxWidth, ...props }: GridCellProps) {
  return <View {...props} style={getCellStyle(getLargeTileColumns(safeAreaWidth, styleMaxWidth))} />;
}

export function getLargeTileColumns(
  safeAreaWidth: number,
  maxWidth = getScreenMobileMaxWidth() - 16,
): number {
  const isPhone = safeAreaWidth <= getScreenMobileMaxWidth();
  return isPhone ? 1 : Math.ceil((safeAreaWidth - 16) / maxWidth);
}

export function useRefreshControl({ onRefresh, refreshing = false }: RefreshProps) {
  const { primary, surfaceContainerHigh } = useThemeNative();
  return onRefresh === undefined ? undefined : (
    <RefreshControl
      enabled={onRefresh !== null}
      onRefresh={onRefresh ?? undefined}
      refreshing={refreshing}
      colors={[primary]}
      progressBackgroundColor={surfaceContainerHigh}
    />
  );
}

function getCellStyle(columns: number): StyleProp<ViewStyle> {
  return { width: `${100 / Math.max(1, columns)}%` };
}

function getSectionStyle(
  header: string | undefined,
  hideMarginBottom: boolean | undefined,
): StyleProp<ViewStyle> {
  return { paddingTop: header ? 0 : 4, paddingBottom: hideMarginBottom ? 4 : 16 };
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { flexDirection: 'row' },
  stickyBottom: { width: '100%', borderTopWidth: 1 },
  sectionCard: { marginHorizontal: 16 },
  sectionCardPadded: { paddingVertical: 4 },
  footers: { marginTop: 4 },
  header: {
    width: '100%',
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 16,
    paddingHorizontal: 16,
  },
  headerIndent: { width: 40, height: '100%', flexShrink: 0 },
  // A long button wraps below the label instead of squeezing it.
  headerLabel: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 120,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    overflow: 'hidden',
  },
  headerText: { flexShrink: 1, minWidth: 0, marginVertical: 8 },
  card: { borderRadius: 12, overflow: 'hidden', ...cardShadow },
  loading: { width: '100%', alignItems: 'center', justifyContent: 'center' },
  textRow: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 8,
    paddingVertical: 4,
  },
  textIcon: { width: 56, alignItems: 'center', paddingHorizontal: 8 },
  textContent: { flex: 1, paddingHorizontal: 8 },
  textCenter: { textAlign: 'center' },
  separator: { height: 0, borderTopWidth: 1, marginBottom: 12 },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
});
