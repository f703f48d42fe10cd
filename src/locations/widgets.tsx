import {
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
  type ComponentRef,
  type ReactNode,
} from 'react';
import { Animated, Easing, ScrollView, StyleSheet, View } from 'react-native';

import { afterTwoFrames } from '#/components/frames';
import { useSafeAreaWidth } from '#/components/layout';
import { findPageAtRest, getPagePositions } from '#/components/pager';
import { useThemeNative } from '#/components/theme';
import { onNativeDriver } from '#/device/native-animation';

import { useWidgets } from './queries';
import { WidgetCard } from './widget-cards';
import { getWidgetEntries, type WidgetEntry } from './widget-entries';

export function Widget() {
  const items = getWidgetEntries(useWidgets().data?.items);
  return <WidgetCarousel items={items} renderItem={(entry) => <WidgetCard entry={entry} />} />;
}

export function WidgetCarousel({
  items,
  renderItem,
}: {
  items: WidgetEntry[];
  renderItem: (entry: WidgetEntry) => ReactNode;
}) {
  const width = useSafeAreaWidth();
  const [page, setPage] = useState(0);
  const scrollRef = useRef<ComponentRef<typeof ScrollView>>(null);
  const positions = getPagePositions(items.length, width);

  // Turning the phone changes the pages' width.
  const showPage = useEffectEvent(() => {
    const x = positions[page] ?? 0;
    afterTwoFrames(() => scrollRef.current?.scrollTo({ x, animated: false }));
  });
  useLayoutEffect(() => showPage(), [width]);

  if (items.length === 0) return null;
  return (
    <View style={styles.strip}>
      <ScrollView
        // Scrolls back to the first card when their number changes.
        key={items.length}
        ref={scrollRef}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        onScroll={({ nativeEvent }) => {
          // Detects the end of a swipe, which browsers don't report.
          const reached = findPageAtRest(positions, nativeEvent.contentOffset.x);
          if (reached !== -1) setPage(reached);
        }}
      >
        {items.map((entry) => (
          <View key={entry.id} style={{ width }}>
            {renderItem(entry)}
          </View>
        ))}
      </ScrollView>
      {items.length > 1 && (
        <View style={styles.dots}>
          {items.map((entry, index) => (
            <PaginationDotNative key={entry.id} isActive={index === page} />
          ))}
        </View>
      )}
    </View>
  );
}

export function PaginationDotNative({ isActive }: { isActive: boolean }) {
  const { onBackground } = useThemeNative();
  const [opacity] = useState(() => new Animated.Value(0.5));
  useEffect(() => {
    Animated.timing(opacity, {
      ...onNativeDriver,
      toValue: isActive ? 1 : 0.5,
      easing: Easing.linear,
    }).start();
  }, [isActive, opacity]);
  return <Animated.View style={[styles.dot, { backgroundColor: onBackground, opacity }]} />;
}

const styles = StyleSheet.create({
  strip: { width: '100%', marginTop: 4, marginBottom: 16, overflow: 'hidden' },
  // On the cards' lower edge.
  dots: { height: 0, flexDirection: 'row', justifyContent: 'center', transform: [{ translateY: -13 }] },
  dot: { width: 5, height: 5, marginHorizontal: 2.5, borderRadius: 2.5 },
});
