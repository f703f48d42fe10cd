import { useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import { getDateConfig } from '#/rules/date-texts';
import {
  formatCalendarDay,
  getDateObject,
  getDateObjectFromInTimezone,
  type DateObject,
} from '#/rules/dates';

import { compareDays, type CalendarDay } from './calendar-days';
import type { DateDialogInputs } from './date-dialog';
import { DialogTitle, DialogWindow } from './dialog-window';
import { fontMaterialStyles } from './fonts';
import { MaterialIcon } from './icons';
import { useIntl } from './intl';
import { MenuAnchor } from './menu';
import { formatMonth, MonthArrows, MonthGrid } from './month-grid';
import { getRipple10Color, useThemeNative } from './theme';
import { Touchable } from './touchable';

export default function DateWindow({
  date,
  minimumDate,
  maximumDate,
  onChange,
  onClose,
}: DateDialogInputs & { onClose: () => void }) {
  const intl = useIntl();
  const theme = useThemeNative();
  const window = useWindowDimensions();
  const [picked, setPicked] = useState(() => getDateObject(date.year, date.month, date.day));
  const [shownMonth, setShownMonth] = useState(date);
  const [today] = useState(() => getDateObjectFromInTimezone({ date: Date.now() }));

  const isWide = window.width > window.height;
  const roomForWeeks = window.height - (isWide ? 176 : 272);
  const dayHeight = Math.min(48, Math.max(32, roomForWeeks / 6));

  return (
    <DialogWindow onClose={onClose} onConfirm={() => onChange?.(picked)}>
      <View style={isWide && styles.wide}>
        <View style={isWide && styles.head}>
          <DialogTitle>{intl.formatMessage({ id: 'P7PLVj', defaultMessage: 'Date' })}</DialogTitle>
          <Text
            style={[
              fontMaterialStyles.textAppearanceHeadlineSmall,
              styles.picked,
              { color: theme.onSurface },
            ]}
          >
            {formatCalendarDay(intl, picked, { weekday: 'short', ...getDateConfig() })}
          </Text>
        </View>
        <View style={[styles.month, { height: 80 + 6 * dayHeight }]}>
          <View style={styles.bar}>
            <YearMenu {...{ minimumDate, maximumDate }} month={shownMonth} onChange={setShownMonth} />
            <MonthArrows date={shownMonth} onChange={setShownMonth} />
          </View>
          <MonthGrid
            date={shownMonth}
            renderDay={(day) => (
              <Day
                {...day}
                height={dayHeight}
                isDisabled={
                  (minimumDate && compareDays(day.date, minimumDate) < 0) ||
                  (maximumDate && compareDays(day.date, maximumDate) > 0)
                }
                isPicked={compareDays(day.date, picked) === 0}
                isToday={compareDays(day.date, today) === 0}
                onPress={() => setPicked(day.date)}
              />
            )}
          />
        </View>
      </View>
    </DialogWindow>
  );
}

function YearMenu({
  month,
  minimumDate,
  maximumDate,
  onChange,
}: Pick<DateDialogInputs, 'minimumDate' | 'maximumDate'> & {
  month: DateObject;
  onChange: (month: DateObject) => void;
}) {
  const intl = useIntl();
  const { onSurfaceVariant } = useThemeNative();
  const first = minimumDate?.year ?? month.year - YEARS_AROUND;
  const last = maximumDate?.year ?? month.year + YEARS_AROUND;
  const years = Array.from({ length: last - first + 1 }, (_, index) => first + index);
  return (
    <MenuAnchor
      style={styles.year}
      entries={years.map((year) => ({
        label: String(year),
        isSelected: year === month.year,
        onPress: () => onChange({ ...month, year, day: 1 }),
      }))}
    >
      {(open) => (
        <Touchable rippleColor={getRipple10Color(onSurfaceVariant)} style={styles.yearButton} onPress={open}>
          <Text style={[fontMaterialStyles.textAppearanceLabelLarge, { color: onSurfaceVariant }]}>
            {formatMonth(intl, month)}
          </Text>
          <MaterialIcon name="arrow-drop-down" color={onSurfaceVariant} />
        </Touchable>
      )}
    </MenuAnchor>
  );
}

function Day({
  date,
  isCurrentMonth,
  height,
  isDisabled,
  isPicked,
  isToday,
  onPress,
}: CalendarDay & {
  height: number;
  isDisabled?: boolean;
  isPicked: boolean;
  isToday: boolean;
  onPress: () => void;
}) {
  const intl = useIntl();
  const theme = useThemeNative();
  if (!isCurrentMonth) return <View style={{ height }} />;
  const size = height - 8;
  const color = isPicked ? theme.onPrimary : isToday ? theme.primary : theme.onSurface;
  return (
    <View
      hitSlop={4}
      style={[
        styles.day,
        { width: size, height: size, borderRadius: size / 2 },
        isToday && { borderWidth: 1, borderColor: theme.primary },
        isPicked && { backgroundColor: theme.primary },
      ]}
    >
      <Touchable
        aria-label={formatCalendarDay(intl, date, { weekday: 'long', month: 'long', day: 'numeric' })}
        disabled={isDisabled}
        hitSlop={4}
        isPressed={isPicked}
        rippleColor={getRipple10Color(color)}
        style={styles.dayButton}
        onPress={onPress}
      >
        <Text
          maxFontSizeMultiplier={1.2}
          style={[
            fontMaterialStyles.textAppearanceBodyMedium,
            { color: isDisabled ? theme.onSurface38 : color },
          ]}
        >
          {date.day}
        </Text>
      </Touchable>
    </View>
  );
}

const YEARS_AROUND = 100;

const styles = StyleSheet.create({
  wide: { flexDirection: 'row' },
  picked: { paddingVertical: 16, paddingHorizontal: 24 },
  head: { width: 200 },
  month: { width: 360, maxWidth: '100%', paddingTop: 8, paddingHorizontal: 8 },
  bar: { flexDirection: 'row', alignItems: 'center', height: 48 },
  year: { flex: 1 },
  yearButton: { flexDirection: 'row', alignItems: 'center', height: 48, paddingHorizontal: 16 },
  day: { alignSelf: 'center', marginVertical: 4, overflow: 'hidden' },
  dayButton: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
