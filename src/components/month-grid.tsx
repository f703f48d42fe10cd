import { useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { capitalizeFirstLetter } from '#/rules/date-texts';
import { formatCalendarDay, type DateObject } from '#/rules/dates';

import { MaterialIconButton } from './buttons';
import { getCalendarDays, moveMonth, type CalendarDay, type CalendarMonth } from './calendar-days';
import { fontMaterialStyles } from './fonts';
import { useIntl } from './intl';
import { useThemeNative } from './theme';

export function MonthGrid({
  date,
  isPage = false,
  renderDay,
}: {
  date: CalendarMonth;
  isPage?: boolean;
  renderDay: (day: CalendarDay) => ReactNode;
}) {
  const intl = useIntl();
  const { onSurfaceVariant, surfaceVariant } = useThemeNative();
  const [height, setHeight] = useState(0);
  const days = getCalendarDays({ date, locale: intl.locale });
  const weeks = Array.from({ length: days.length / 7 }, (_, week) => days.slice(7 * week, 7 * week + 7));
  const line = { borderColor: surfaceVariant };

  const grid = weeks.map((week, weekIndex) => (
    <View
      key={weekIndex}
      style={[
        styles.week,
        isPage && [{ minHeight: height / weeks.length }, line, weekIndex > 0 && styles.lineAbove],
      ]}
    >
      {week.map((day, dayIndex) => (
        <View key={dayIndex} style={[styles.day, isPage && [line, dayIndex > 0 && styles.lineBefore]]}>
          {renderDay(day)}
        </View>
      ))}
    </View>
  ));

  return (
    <View style={isPage && styles.page}>
      <View style={[styles.week, isPage && [line, styles.lineBelow]]}>
        {days.slice(0, 7).map((day) => (
          <Text
            key={day.date.day}
            numberOfLines={1}
            maxFontSizeMultiplier={1.2}
            style={[fontMaterialStyles.textAppearanceBodySmall, styles.dayName, { color: onSurfaceVariant }]}
          >
            {formatCalendarDay(intl, day.date, { weekday: 'short' })}
          </Text>
        ))}
      </View>
      {isPage ? (
        <ScrollView style={styles.page} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
          {grid}
        </ScrollView>
      ) : (
        grid
      )}
    </View>
  );
}

export function MonthArrows({
  date,
  color,
  onChange,
}: {
  date: CalendarMonth;
  color?: string;
  onChange: (date: DateObject) => void;
}) {
  const intl = useIntl();
  return [-1, 1].map((months) => {
    const month = moveMonth(date, months);
    return (
      <MaterialIconButton
        key={months}
        iconName={months < 0 ? 'keyboard-arrow-left' : 'keyboard-arrow-right'}
        aria-label={formatMonth(intl, month)}
        color={color}
        onPress={() => onChange(month)}
      />
    );
  });
}

export function formatMonth(intl: ReturnType<typeof useIntl>, month: CalendarMonth): string {
  return capitalizeFirstLetter(formatCalendarDay(intl, month, { month: 'long', year: 'numeric' }));
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  week: { flexDirection: 'row' },
  day: { flex: 1 },
  dayName: { flex: 1, paddingVertical: 4, textAlign: 'center' },
  lineAbove: { borderTopWidth: 1 },
  lineBefore: { borderStartWidth: 1 },
  lineBelow: { borderBottomWidth: 1 },
});
