import {
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
  type ComponentRef,
  type ReactElement,
  type ReactNode,
} from 'react';
import { Animated, ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import { isRightToLeft } from '#/device/direction';
import { onNativeDriver } from '#/device/native-animation';

import { BadgeNumber } from './badges';
import { fontMaterialStyles } from './fonts';
import { afterTwoFrames } from './frames';
import { useIntl } from './intl';
import { PageBodyError } from './page-bodies';
import { findPageAtRest, getPagePositions } from './pager';
import { getRipple32Color, useThemeNative } from './theme';
import { Touchable } from './touchable';

type TabItem = { title: string; value: string; badge?: number };

export type TabScene = { item: TabItem; ListHeaderComponent: ReactElement };

type RenderScene = (scene: TabScene) => ReactNode;

export function TabsWithScene({
  items,
  selected,
  renderScene,
  onChange,
}: {
  items: TabItem[];
  selected: string;
  renderScene: RenderScene;
  onChange?: (item: TabItem) => void;
}) {
  const { width } = useWindowDimensions();
  const index = items.findIndex((item) => item.value === selected);
  if (index === -1) return <TabBodyError />;
  return (
    <TabViewAndroid
      initialIndex={index}
      initialWidth={width}
      items={items}
      renderScene={renderScene}
      onIndexChange={(newIndex) => {
        const item = items[newIndex];
        if (item) onChange?.(item);
      }}
    />
  );
}

export function TabBodyError() {
  const intl = useIntl();
  return (
    <PageBodyError
      text={intl.formatMessage({
        id: 'suite-page-error-not-found-description',
        defaultMessage: "We couldn't find the page you were looking for.",
      })}
    />
  );
}

export function TabViewAndroid({
  initialIndex,
  initialWidth,
  items,
  renderScene,
  onIndexChange,
}: {
  /** A new value switches to that page. */
  initialIndex: number;
  initialWidth: number;
  items: TabItem[];
  renderScene: RenderScene;
  onIndexChange: (index: number) => void;
}) {
  const [width, setWidth] = useState(initialWidth);
  const [wantedIndex, setWantedIndex] = useState(initialIndex);
  const [shownIndex, setShownIndex] = useState(initialIndex);
  if (wantedIndex !== initialIndex) {
    setWantedIndex(initialIndex);
    setShownIndex(initialIndex);
  }

  const positions = getPagePositions(items.length, width);
  const scrollRef = useRef<ComponentRef<typeof ScrollView>>(null);
  const scrolledTo = useRef<number>(null);
  const settling = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [start] = useState({ x: positions[initialIndex] ?? 0, y: 0 });
  const [scrollX] = useState(() => new Animated.Value(start.x));

  // After a swipe or a tap, the row has scrolled already: only a link or a rotation moves it here.
  const shownPosition = positions[shownIndex] ?? 0;
  useLayoutEffect(() => {
    if (scrolledTo.current !== null && Math.abs(scrolledTo.current - shownPosition) < 1) return;
    scrollX.setValue(shownPosition);
    afterTwoFrames(() => scrollRef.current?.scrollTo({ x: shownPosition, animated: false }));
  }, [scrollX, shownPosition]);

  // Reports a page once the row rests on it: a rotation briefly shows another one.
  const handleScroll = useEffectEvent((x: number) => {
    scrolledTo.current = x;
    clearTimeout(settling.current);
    const page = findPageAtRest(positions, x);
    if (page === -1 || page === shownIndex) return;
    settling.current = setTimeout(() => {
      setShownIndex(page);
      onIndexChange(page);
    }, 100);
  });
  useEffect(() => {
    const listener = scrollX.addListener(({ value }) => handleScroll(value));
    return () => {
      scrollX.removeListener(listener);
      clearTimeout(settling.current);
    };
  }, [scrollX]);

  return (
    <View
      style={styles.fill}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width || initialWidth)}
    >
      <TabBarAndroid
        items={items}
        offset={getOffset(scrollX, positions, width)}
        width={width}
        selectedIndex={shownIndex}
        onChange={(index) => scrollRef.current?.scrollTo({ x: positions[index] ?? 0, animated: true })}
      />
      <Animated.ScrollView
        ref={scrollRef}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentOffset={start}
        scrollEventThrottle={16}
        onScroll={Animated.event([{ nativeEvent: { contentOffset: { x: scrollX } } }], onNativeDriver)}
      >
        {items.map((item, index) => (
          <View key={item.value} style={[styles.page, { width }]} aria-hidden={index !== shownIndex}>
            {renderScene({ item, ListHeaderComponent: <View style={styles.listHeader} /> })}
          </View>
        ))}
      </Animated.ScrollView>
    </View>
  );
}

export function TabBarAndroid({
  items,
  offset,
  width,
  selectedIndex,
  onChange,
}: {
  items: TabItem[];
  offset: Animated.AnimatedInterpolation<number>;
  width: number;
  selectedIndex?: number;
  onChange: (index: number) => void;
}) {
  const theme = useThemeNative();
  const pageOffsets = items.map((_, index) => index * width);
  const cellWidth = width / items.length;
  const direction = isRightToLeft() ? -1 : 1;

  const fade = (index: number, { from, to }: { from: number; to: number }) =>
    offset.interpolate({
      inputRange: pageOffsets,
      outputRange: pageOffsets.map((_, page) => (page === index ? to : from)),
      extrapolate: 'clamp',
    });
  const slide = offset.interpolate({
    inputRange: pageOffsets,
    outputRange: pageOffsets.map((_, page) => direction * page * cellWidth),
    extrapolate: 'clamp',
  });

  return (
    <View
      style={[styles.strip, { backgroundColor: theme.background, borderBottomColor: theme.surfaceVariant }]}
    >
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        scrollsToTop={false}
        keyboardShouldPersistTaps="always"
        contentContainerStyle={{ width }}
        role="tablist"
      >
        {items.map((item, index) => (
          <Touchable
            key={item.value}
            role="tab"
            aria-selected={index === selectedIndex}
            rippleColor={getRipple32Color(theme.primary)}
            style={styles.tab}
            onPress={() => onChange(index)}
          >
            {/* Android's screen reader leaves out what is transparent: it must get the label that shows. */}
            <Animated.View
              aria-hidden={index === selectedIndex}
              style={[styles.labelBox, { opacity: fade(index, { from: 1, to: 0 }) }]}
            >
              <TabBarItemLabelAndroid {...item} color={theme.onSurfaceVariant} />
            </Animated.View>
            <Animated.View
              aria-hidden={index !== selectedIndex}
              style={[styles.labelBox, styles.labelOver, { opacity: fade(index, { from: 0, to: 1 }) }]}
            >
              <TabBarItemLabelAndroid {...item} color={theme.primary} />
            </Animated.View>
          </Touchable>
        ))}
      </ScrollView>
      <View style={[styles.indicatorLayer, { width }]}>
        <Animated.View
          style={[styles.indicatorCell, { width: cellWidth, transform: [{ translateX: slide }] }]}
        >
          <View testID="tab-indicator" style={[styles.indicator, { backgroundColor: theme.primary }]} />
        </Animated.View>
      </View>
    </View>
  );
}

export function TabBarItemLabelAndroid({
  title,
  color,
  badge,
}: {
  title: string;
  color: string;
  badge?: number;
}) {
  return (
    <View style={styles.label}>
      <Text
        // Enlarged further, the title would push its badge out of the tab.
        maxFontSizeMultiplier={1.2}
        numberOfLines={1}
        style={[fontMaterialStyles.textAppearanceTitleSmall, styles.labelText, { color }]}
      >
        {title}
      </Text>
      {badge ? (
        <View style={styles.badgeAnchor}>
          <BadgeNumber label={badge} style={styles.badge} />
        </View>
      ) : null}
    </View>
  );
}

/** The scroll distance from the first page, in whichever direction the system counts. */
function getOffset(scrollX: Animated.Value, positions: number[], width: number) {
  const first = positions[0] ?? 0;
  const last = positions.at(-1) ?? 0;
  const length = (positions.length - 1) * width;
  return first < last
    ? scrollX.interpolate({ inputRange: [first, last], outputRange: [0, length] })
    : scrollX.interpolate({ inputRange: [last, first], outputRange: [length, 0] });
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // In browsers, a page that can't shrink would grow with its list, which would render all rows.
  page: { flexGrow: 1, flexShrink: 1 },
  listHeader: { height: 8 },
  strip: { height: 48, borderBottomWidth: 1, zIndex: 1 },
  tab: { flex: 1, minHeight: 48, alignItems: 'center', justifyContent: 'center' },
  labelBox: { maxWidth: '100%', paddingHorizontal: 16 },
  labelOver: { position: 'absolute' },
  indicatorLayer: {
    ...StyleSheet.absoluteFill,
    flexDirection: 'row',
    alignItems: 'flex-end',
    pointerEvents: 'none',
  },
  indicatorCell: { alignItems: 'center' },
  indicator: { width: '50%', height: 3, borderTopLeftRadius: 3, borderTopRightRadius: 3 },
  label: { flexDirection: 'row', alignItems: 'flex-start' },
  labelText: { flexShrink: 1 },
  badgeAnchor: { width: 0, height: 0 },
  badge: { position: 'absolute', top: -12, start: -4 },
});
