import { useImperativeHandle, useRef, type ComponentRef } from 'react';
import { ScrollView, StyleSheet, View, type ViewStyle } from 'react-native';

import { isRightToLeft } from './direction';
import type * as Phone from './sheet';

export const Sheet: typeof Phone.Sheet = ({
  ref,
  corner,
  head,
  side,
  sideWidth,
  width,
  onMove,
  children,
}) => {
  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  useImperativeHandle(ref, () => ({
    // In Arabic, browsers have scroll positions below 0.
    scrollTo: ({ x, y, animated }) => page.current?.scrollTo({ x: isRightToLeft() ? -x : x, y, animated }),
  }));
  const report = () => {
    // The last scroll event comes late, perhaps after the screen has closed.
    const area = page.current?.getScrollableNode() as HTMLElement | undefined;
    // A hidden screen has no width, and would report a scroll position of 0.
    if (area?.clientWidth) onMove({ x: Math.abs(area.scrollLeft), y: area.scrollTop });
  };
  return (
    <ScrollView
      ref={page}
      style={styles.page}
      contentContainerStyle={{ width: sideWidth + width }}
      scrollEventThrottle={16}
      // The page may have scrolled while hidden.
      onLayout={report}
      onScroll={report}
    >
      <View style={[styles.row, styles.head]}>
        <View style={styles.side}>{corner}</View>
        {head}
      </View>
      <View style={styles.row}>
        <View style={styles.side}>{side}</View>
        {children}
      </View>
    </ScrollView>
  );
};

const sticky = { position: 'sticky' } as unknown as ViewStyle;

const styles = StyleSheet.create({
  page: { flex: 1, overflowX: 'auto' } as ViewStyle,
  row: { flexDirection: 'row' },
  head: { ...sticky, top: 0, zIndex: 2 },
  side: { ...sticky, start: 0, zIndex: 1 },
});
