import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { ButtonRound, MaterialIconButton } from '#/components/buttons';
import { moveDay } from '#/components/calendar-days';
import { DateDialogAnchor } from '#/components/date-dialog';
import { useIntl } from '#/components/intl';
import { ChipAndroid } from '#/components/list-items';
import { MenuAnchor } from '#/components/menu';
import { BUTTON_FULL_HEIGHT } from '#/components/row-heights';
import { useThemeNative } from '#/components/theme';
import { formatToday, getDateConfig } from '#/rules/date-texts';
import { formatCalendarDay, type DateObject } from '#/rules/dates';
import type { AppIntl } from '#/rules/intl';
import type { Floor } from '#/rules/records/resources';

import { useRouteDay } from './route-day';

export function DayBar({
  days = 1,
  isScrolling = true,
  onToday,
  children,
}: {
  days?: number;
  isScrolling?: boolean;
  onToday?: () => void;
  children: ReactNode;
}) {
  const intl = useIntl();
  const { day, setDay, today } = useRouteDay();
  const { primary } = useThemeNative();
  const content = (
    <>
      <View style={styles.moves}>
        <ButtonRound
          typeAndroid="text"
          label={formatToday({ intl })}
          onPress={() => {
            setDay(today);
            // After the render: until then the calendar may have no column for today to scroll to.
            if (onToday) requestAnimationFrame(onToday);
          }}
        />
        {[-days, days].map((distance) => {
          const target = moveDay(day, distance);
          return (
            <MaterialIconButton
              key={distance}
              iconName={distance < 0 ? 'keyboard-arrow-left' : 'keyboard-arrow-right'}
              aria-label={formatDay(intl, target)}
              color={primary}
              onPress={() => setDay(target)}
            />
          );
        })}
      </View>
      {children}
    </>
  );
  if (!isScrolling) return <View style={[styles.bar, styles.content]}>{content}</View>;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.bar}
      contentContainerStyle={styles.content}
    >
      {content}
    </ScrollView>
  );
}

export function DayChip() {
  const intl = useIntl();
  const { day, setDay } = useRouteDay();
  return (
    <DateDialogAnchor date={day} onChange={setDay}>
      {(open) => <ChipAndroid iconNameAndroid="calendar-month" label={formatDay(intl, day)} onPress={open} />}
    </DateDialogAnchor>
  );
}

export function FloorChip({
  floors,
  floorId,
  firstEntry,
  onChange,
}: {
  floors: Floor[];
  floorId: string | null | undefined;
  firstEntry: string;
  onChange: (floorId: string | undefined) => void;
}) {
  const intl = useIntl();
  if (floors.length === 0) return null;
  const chosen = floors.find(({ id }) => id === floorId);
  const label = floorId
    ? (chosen?.title ?? intl.formatMessage({ id: 'b7wHG1', defaultMessage: 'Not selected' }))
    : firstEntry;
  return (
    <MenuAnchor
      entries={[
        { label: firstEntry, isSelected: !floorId, onPress: () => onChange(undefined) },
        ...floors.map(({ id, title }) => ({
          label: title ?? '',
          isSelected: id === floorId,
          onPress: () => onChange(id),
        })),
      ]}
    >
      {(open) => <ChipAndroid label={label} onPress={open} />}
    </MenuAnchor>
  );
}

function formatDay(intl: AppIntl, dateObject: DateObject): string {
  return formatCalendarDay(intl, dateObject, getDateConfig());
}

const styles = StyleSheet.create({
  bar: { flexGrow: 0, flexShrink: 0, height: BUTTON_FULL_HEIGHT },
  content: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16 },
  // Aligns the text of "Today", not its button.
  moves: { flexDirection: 'row', alignItems: 'center', marginStart: -8 },
});
