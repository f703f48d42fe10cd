import { useState, type ReactElement, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { getScrollDistance } from '#/device/scroll-distance';

import { FlexboxRowWrapperWithPadding, useSafeAreaWidth } from './layout';
import { InfiniteList } from './lists';

type CardItem = { id: string };

type CardsProps<Item> = { items: readonly Item[]; renderCard: (item: Item) => ReactNode };

export function CardRow<Item extends CardItem>({
  items,
  itemWidth,
  isSnap = false,
  renderCard,
}: CardsProps<Item> & {
  itemWidth: number;
  isSnap?: boolean;
}) {
  const width = useSafeAreaWidth();
  const [distance, setDistance] = useState(0);
  const end = Math.min(items.length, Math.ceil((distance + width - INSET) / itemWidth) + 1);
  const first = Math.min(end, Math.max(0, Math.floor((distance - INSET) / itemWidth) - 1));
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.row}
      decelerationRate={isSnap ? 'fast' : 'normal'}
      snapToInterval={isSnap ? itemWidth : undefined}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => setDistance(getScrollDistance(nativeEvent))}
    >
      <View style={{ width: first * itemWidth }} />
      {items.slice(first, end).map((item) => (
        <View key={item.id} style={{ width: itemWidth }}>
          {renderCard(item)}
        </View>
      ))}
      <View style={{ width: (items.length - end) * itemWidth }} />
    </ScrollView>
  );
}

type GridProps<Item> = CardsProps<Item> & {
  columns: number;
  inset: number;
};

/** Renders all its cards; `CardGridPage` only those near the screen. */
export function CardGrid<Item extends CardItem>({ items, inset, ...cards }: GridProps<Item>) {
  return (
    <FlexboxRowWrapperWithPadding stylePaddingHorizontal={inset} stylePaddingVertical={0}>
      <Cells {...cards} items={items} />
    </FlexboxRowWrapperWithPadding>
  );
}

export function CardGridPage<Item extends CardItem>({
  items,
  inset,
  footer,
  header,
  rowHeight,
  ...cards
}: GridProps<Item> & {
  footer?: ReactElement;
  header?: ReactElement;
  rowHeight?: number;
}) {
  const { columns } = cards;
  const rows = Array.from({ length: Math.ceil(items.length / columns) }, (_, row) =>
    items.slice(row * columns, (row + 1) * columns),
  );
  return (
    <InfiniteList
      ListFooterComponent={footer}
      ListHeaderComponent={header}
      contentContainerStyle={{ paddingHorizontal: inset, paddingVertical: 8 }}
      data={rows}
      getItemLayout={
        rowHeight ? (_, index) => ({ length: rowHeight, offset: rowHeight * index, index }) : undefined
      }
      keyboardShouldPersistTaps="always"
      keyExtractor={(row) => row[0]?.id ?? ''}
      renderItem={({ item: row }) => (
        <View style={styles.gridRow}>
          <Cells {...cards} items={row} />
        </View>
      )}
    />
  );
}

function Cells<Item extends CardItem>({ items, columns, renderCard }: Omit<GridProps<Item>, 'inset'>) {
  return items.map((item) => (
    <View key={item.id} style={{ width: `${100 / columns}%` }}>
      {renderCard(item)}
    </View>
  ));
}

const INSET = 12;

const styles = StyleSheet.create({
  row: { paddingHorizontal: INSET },
  gridRow: { flexDirection: 'row' },
});
