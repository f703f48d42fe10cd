import { useImperativeHandle, useRef, type ComponentRef, type ReactNode, type Ref } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View, type NativeScrollEvent } from 'react-native';
import Animated, {
  scrollTo,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useSharedValue,
  type AnimatedRef,
  type SharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { isRightToLeft } from './direction';
import { getScrollDistance } from './scroll-distance';

export type SheetPosition = { x: number; y: number };

export type SheetHandle = { scrollTo: (position: SheetPosition & { animated: boolean }) => void };

export function Sheet({
  ref,
  corner,
  head,
  side,
  sideWidth,
  width,
  onMove,
  children,
}: {
  ref: Ref<SheetHandle>;
  corner: ReactNode;
  head: ReactNode;
  side: ReactNode;
  sideWidth: number;
  /** Of the head and of the content, without the side. */
  width: number;
  onMove: (position: Partial<SheetPosition>) => void;
  children: ReactNode;
}) {
  const window = useWindowDimensions();
  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  const headRow = useAnimatedRef<Animated.ScrollView>();
  const content = useAnimatedRef<Animated.ScrollView>();
  // Two rows that follow each other would block each other: the one touched last leads.
  const isHeadLeading = useSharedValue(false);

  const onHeadScroll = useLeader({ isHead: true, isHeadLeading, follower: content, onMove });
  const onContentScroll = useLeader({ isHead: false, isHeadLeading, follower: headRow, onMove });

  useImperativeHandle(ref, () => ({
    scrollTo({ x, y, animated }) {
      isHeadLeading.set(false);
      // Phones measure scroll positions from the left edge, even in Arabic.
      const left = isRightToLeft() ? width - (window.width - sideWidth) - x : x;
      content.current?.scrollTo({ x: left, animated });
      page.current?.scrollTo({ y, animated });
    },
  }));

  const row = { horizontal: true, showsHorizontalScrollIndicator: false, scrollEventThrottle: 16 };
  return (
    <View style={styles.fill}>
      <View style={styles.row}>
        {corner}
        <Animated.ScrollView {...row} ref={headRow} onScroll={onHeadScroll}>
          {head}
        </Animated.ScrollView>
      </View>
      <ScrollView
        ref={page}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => onMove({ y: nativeEvent.contentOffset.y })}
      >
        <View style={styles.row}>
          {side}
          <Animated.ScrollView {...row} ref={content} overScrollMode="never" onScroll={onContentScroll}>
            {children}
          </Animated.ScrollView>
        </View>
      </ScrollView>
    </View>
  );
}

function useLeader({
  isHead,
  isHeadLeading,
  follower,
  onMove,
}: {
  isHead: boolean;
  isHeadLeading: SharedValue<boolean>;
  follower: AnimatedRef<Animated.ScrollView>;
  onMove: (position: Partial<SheetPosition>) => void;
}) {
  const report = (event: NativeScrollEvent) => onMove({ x: getScrollDistance(event) });
  return useAnimatedScrollHandler({
    onBeginDrag: () => isHeadLeading.set(isHead),
    onScroll: (event) => {
      if (isHeadLeading.get() !== isHead) return;
      scrollTo(follower, event.contentOffset.x, 0, false);
      scheduleOnRN(report, event);
    },
  });
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { flexDirection: 'row' },
});
