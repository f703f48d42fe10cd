import { useState } from 'react';
import { Text, View } from 'react-native';

import { fontMaterialStyles } from '#/components/fonts';
import { useIntl } from '#/components/intl';
import { formatMonth, MonthArrows, MonthGrid } from '#/components/month-grid';
import { useThemeNative } from '#/components/theme';
import { DirectionRoot } from '#/device/direction';

const events = ['Yoga', 'Breakfast for founders', 'Jazz', 'Open house', 'Workshop', 'Drinks', 'Talk', 'Run'];

export default function GalleryMonthGrid() {
  const intl = useIntl();
  const { background, onBackground, onSurface38, primary } = useThemeNative();
  const [month, setMonth] = useState({ year: 2024, month: 5 });
  return (
    <DirectionRoot>
      <View style={{ flex: 1, backgroundColor: background }}>
        <View style={{ flexDirection: 'row', alignItems: 'center', padding: 8 }}>
          <MonthArrows date={month} color={primary} onChange={setMonth} />
          <Text style={[fontMaterialStyles.textAppearanceTitleMedium, { color: onBackground }]}>
            {formatMonth(intl, month)}
          </Text>
        </View>
        <MonthGrid
          isPage
          date={month}
          renderDay={({ date: { day }, isCurrentMonth }) => (
            <View style={{ padding: 4 }}>
              <Text style={{ textAlign: 'center', color: isCurrentMonth ? onBackground : onSurface38 }}>
                {day}
              </Text>
              {events.slice(0, day === 12 ? 8 : (day * 7) % 4).map((title) => (
                <Text
                  key={title}
                  numberOfLines={1}
                  style={[fontMaterialStyles.textAppearanceBodySmall, { color: onBackground }]}
                >
                  {title}
                </Text>
              ))}
            </View>
          )}
        />
      </View>
    </DirectionRoot>
  );
}
