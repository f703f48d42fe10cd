import { useState } from 'react';
import { Animated, FlatList, Text, useWindowDimensions, View } from 'react-native';

import { BadgeNumber, BadgeValue } from '#/components/badges';
import { ButtonRound } from '#/components/buttons';
import { TabBarAndroid, TabsWithScene } from '#/components/tabs';
import { fixedColors, useThemeNative } from '#/components/theme';
import { DirectionRoot } from '#/device/direction';

const items = [
  { title: 'Visits', value: 'visits' },
  { title: 'Requests', value: 'requests', badge: 120 },
];
const longItems = [
  { title: 'Mitglieder und Unternehmen', value: 'members' },
  { title: 'Запросы на посещение', value: 'visitors', badge: 3 },
];
const rows = Array.from({ length: 60 }, (_, index) => index);

export default function GalleryTabs() {
  const theme = useThemeNative();
  const { width } = useWindowDimensions();
  const [offset] = useState(() => new Animated.Value(0));
  const [selected, setSelected] = useState('visits');
  return (
    <DirectionRoot>
      <View style={{ flex: 1, backgroundColor: theme.background }}>
        <View style={{ flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8, padding: 8 }}>
          <BadgeNumber label={7} />
          <BadgeNumber label={99} />
          <BadgeNumber label={100} />
          <BadgeValue label="Out of stock" />
          <BadgeValue label="2 left" backgroundColor={fixedColors.warning} />
          <ButtonRound label="Link to requests" typeAndroid="text" onPress={() => setSelected('requests')} />
        </View>
        <TabBarAndroid items={longItems} offset={offset} width={width} onChange={() => {}} />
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
