import { useState } from 'react';
import { View } from 'react-native';

import { ButtonRound } from '#/components/buttons';
import { CardGridPage } from '#/components/card-lists';
import { ButtonFullWithPhoto } from '#/components/list-buttons';
import { FlatListWindowScroller, InfiniteList, SectionGroupFlatList } from '#/components/lists';
import { PageBodyNoData, SpinnerWithMargin8 } from '#/components/page-bodies';
import { PictureCard } from '#/components/picture-cards';
import { BUTTON_FULL_HEIGHT } from '#/components/row-heights';
import { useThemeNative } from '#/components/theme';

const kinds = { SectionGroupFlatList, FlatListWindowScroller, InfiniteList, CardGridPage };
const people = Array.from({ length: 5000 }, (_, index) => ({
  id: String(index),
  name: `Member ${index + 1}`,
}));
const emptyView = <PageBodyNoData title="No members" text="Nobody is here yet." />;

export default function GalleryLists() {
  const { background } = useThemeNative();
  const [kind, setKind] = useState<keyof typeof kinds>('SectionGroupFlatList');
  const [isEmpty, setIsEmpty] = useState(false);
  const items = isEmpty ? [] : people;
  const renderRow = ({ item }: { item: (typeof people)[number] }) => (
    <ButtonFullWithPhoto
      label={item.name}
      description="Product designer"
      onPress={() => console.info(item.name)}
    />
  );
  return (
    <View style={{ flex: 1, backgroundColor: background }}>
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 8, padding: 8 }}>
        {(Object.keys(kinds) as (keyof typeof kinds)[]).map((name) => (
          <ButtonRound
            key={name}
            label={name}
            typeAndroid={name === kind ? 'filled' : 'outlined'}
            onPress={() => setKind(name)}
          />
        ))}
        <ButtonRound
          label={isEmpty ? 'Fill' : 'Empty'}
          typeAndroid="text"
          onPress={() => setIsEmpty(!isEmpty)}
        />
      </View>
      {kind === 'SectionGroupFlatList' && (
        <SectionGroupFlatList
          header="Members"
          items={items}
          renderRow={renderRow}
          rowHeight={BUTTON_FULL_HEIGHT}
          ListEmptyComponent={emptyView}
        />
      )}
      {kind === 'FlatListWindowScroller' && (
        <FlatListWindowScroller
          items={items}
          renderRow={renderRow}
          rowHeight={BUTTON_FULL_HEIGHT}
          ListEmptyComponent={emptyView}
        />
      )}
      {kind === 'InfiniteList' && (
        <InfiniteList
          data={items}
          renderItem={renderRow}
          onRefresh={() => console.info('refreshed')}
          ListEmptyComponent={emptyView}
          ListFooterComponent={SpinnerWithMargin8}
        />
      )}
      {kind === 'CardGridPage' && (
        <CardGridPage
          items={items}
          columns={2}
          inset={12}
          renderCard={({ id, name }) => <PictureCard kind="product" href={`/suite/${id}`} title={name} />}
        />
      )}
    </View>
  );
}
