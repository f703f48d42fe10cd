import { useState } from 'react';
import { FlatList, Text, View } from 'react-native';

import { ButtonRound } from '#/components/buttons';
import { BadgeNumber, BadgeValue, TabsWithScene } from '#/components/tabs';
import { fixedColors, useThemeNative } from '#/components/theme';
import { DirectionRoot } from '#/device/direction-root';

const items = [
  { title: 'Visits', value: 'visits' },
  { title: 'Requests', value: 'requests', badge: 120 },
];
const rows = Array.from({ length: 60 }, (_, index) => index);

export default function GalleryTabs() {
  const theme = useThemeNative();
  const [selected, setSelected] = useState('visits');
  return (
    <DirectionRoot>
      <View style={{ flex: 1, backgroundColor: theme.background }}>
        <View style={{ flexDirection: 'row', alignItems: 'center', gap: 8, padding: 8 }}>
          <BadgeNumber label={7} />
          <BadgeNumber label={99} />
          <BadgeNumber label={100} />
          <BadgeValue label="Out of stock" />
          <BadgeValue label="2 left" backgroundColor={fixedColors.warning} />
          <ButtonRound label="Link to requests" typeAndroid="text" onPress={() => setSelected('requests')} />
        </View>
        <TabsWithScene
          items={items}
          selected={selected}
          onChange={(item) => {
            console.info('changed to', item.value);
            setSelected(item.value);
          }}
          renderScene={({ item, ...list }) => (
            <FlatList
              {...list}
              data={rows}
              renderItem={({ item: row }) => (
                <Text style={{ padding: 16, color: theme.onBackground }}>
                  {item.title} {row}
                </Text>
              )}
            />
          )}
        />
      </View>
    </DirectionRoot>
  );
}
