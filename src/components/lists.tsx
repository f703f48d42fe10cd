import { useRef, type ReactNode, type Ref } from 'react';
import { View, type FlatListProps, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';

import { FlatList } from '#/device/flat-list';

import { SafeAreaView, SectionGroupHeader, useRefreshControl, useScreenFrame } from './layout';
import type { RefreshProps } from './pull';

type ListProps<Item> = Omit<FlatListProps<Item>, 'data' | 'refreshControl' | keyof RefreshProps> &
  RefreshProps & { ref?: Ref<FlatList<Item>> };

type FixedRowListProps<Item> = Omit<ListProps<Item>, 'renderItem' | 'getItemLayout'> & {
  items: readonly Item[];
  renderRow: RenderRow<Item>;
  rowHeight: number;
};

type RenderRow<Item> = (row: { index: number; item: Item }) => ReactNode;

export function SectionGroupFlatList<Item>({
  header,
  ...list
}: FixedRowListProps<Item> & { header?: string }) {
  return (
    <FlatListWindowScroller
      {...list}
      ListHeaderComponent={header ? <SectionGroupHeader isPaddingLeftAndroid label={header} /> : undefined}
      contentContainerStyle={{ paddingTop: header ? 0 : 4, paddingBottom: 16 }}
    />
  );
}

export function FlatListWindowScroller<Item>({
  items,
  renderRow,
  rowHeight,
  ...list
}: FixedRowListProps<Item>) {
  return <InfiniteList {...list} {...useFixedRows(rowHeight, renderRow)} data={items} />;
}

export function InfiniteList<Item>({
  data,
  ListEmptyComponent,
  contentContainerStyle,
  onEndReached,
  onRefresh,
  refreshing,
  ...props
}: ListProps<Item> & { data: readonly Item[] }) {
  const retryAtEnd = useRetryAtEnd(onEndReached);
  const isEmptyView = data.length === 0 && !!ListEmptyComponent;
  return (
    <SafeAreaView edges={['right', 'left']}>
      <FlatList
        windowSize={3}
        onEndReachedThreshold={2}
        onEndReached={onEndReached}
        onScroll={retryAtEnd}
        {...props}
        data={data}
        refreshControl={useRefreshControl({ onRefresh, refreshing })}
        ListEmptyComponent={ListEmptyComponent}
        contentContainerStyle={isEmptyView ? { flexGrow: 1 } : contentContainerStyle}
      />
    </SafeAreaView>
  );
}

/** `onEndReached` fires once, and early. If that page failed, this retries it at the very end. */
function useRetryAtEnd(onEndReached: ListProps<unknown>['onEndReached']) {
  const wasAtEnd = useRef(false);
  return ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    const distanceFromEnd = contentSize.height - layoutMeasurement.height - contentOffset.y;
    const isAtEnd = distanceFromEnd < 1;
    if (isAtEnd && !wasAtEnd.current) onEndReached?.({ distanceFromEnd });
    wasAtEnd.current = isAtEnd;
  };
}

function useFixedRows<Item>(rowHeight: number, renderRow: RenderRow<Item>) {
  const { height } = useScreenFrame();
  const rowsOnScreen = Math.ceil(height / rowHeight);
  return {
    getItemLayout: (_: unknown, index: number) => ({ length: rowHeight, offset: rowHeight * index, index }),
    renderItem: ({ index, item }: { index: number; item: Item }) => (
      <View style={{ width: '100%', height: rowHeight }}>{renderRow({ index, item })}</View>
    ),
    initialNumToRender: rowsOnScreen,
    // Renders the screen and half of one above and below, in one batch: a fast fling leaves no gap.
    windowSize: 2,
    maxToRenderPerBatch: 2 * rowsOnScreen,
  };
}
