import { useEffect, useLayoutEffect, useRef, useState, type ComponentRef, type ReactNode } from 'react';
import { Animated, Easing, Pressable, ScrollView, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import useSWR from 'swr';

import { useSafeAreaWidth } from '#/components/layout';
import { usePress, type Pressing } from '#/components/press';
import { useThemeNative } from '#/components/theme';
import { onNativeDriver } from '#/device/native-animation';
import { getPagePosition } from '#/device/pager-position';
import { useAccountUserId } from '#/shell/queries';

import { useHomeColors } from './home-background';
import { WidgetCard } from './widget-cards';
import { getWidgetEntries, type WidgetEntry } from './widget-entries';

export const WIDGETS_PATH = '/widgets/v1.0';

/** What is next for the member, at all locations: cards to swipe through. */
export function Widget() {
  const { data } = useSWR<{ items?: { type?: string }[] }>(useAccountUserId() ? WIDGETS_PATH : null);
  return <WidgetCarousel items={getWidgetEntries(data?.items)} renderItem={(entry) => <WidgetCard entry={entry} />} />;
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
  const positions = items.map((_, index) => getPagePosition({ page: index, count: items.length, width }));
  if (items.length === 0) return null;
  return (
    <View style={styles.strip}>
      <ScrollView
        // Other cards: back to the first one.
        key={items.length}
        ref={scrollRef}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        onScroll={({ nativeEvent }) => {
          // Only where a swipe comes to rest. Browsers don't tell the end of its momentum.
          const reached = positions.findIndex((position) => Math.abs(position - nativeEvent.contentOffset.x) < 1);
          if (reached !== -1) setPage(reached);
        }}
      >
        {items.map((entry) => (
          <View key={`${entry.type} ${entry.id}`} style={{ width }}>
            {renderItem(entry)}
          </View>
        ))}
      </ScrollView>
      {items.length > 1 && (
        <View style={styles.dots}>
          {items.map((entry, index) => (
            <PaginationDotNative key={`${entry.type} ${entry.id}`} isActive={index === page} />
          ))}
        </View>
      )}
    </View>
  );
}
