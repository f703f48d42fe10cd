import { Pressable, StyleSheet, Text, View } from 'react-native';

import { ButtonRound } from '#/components/buttons';
import { getCalendarDays, type CalendarDay } from '#/components/calendar-days';
import { fontMaterialStyles } from '#/components/fonts';
import { useIntl } from '#/components/intl';
import { formatMonth, MonthArrows, MonthGrid } from '#/components/month-grid';
import { useNavigation, useRoute } from '#/components/navigation';
import { usePress } from '#/components/press';
import { BUTTON_FULL_HEIGHT } from '#/components/row-heights';
import { fixedColors, useThemeNative } from '#/components/theme';
import { formatToday } from '#/rules/date-texts';
import {
  getDateEndInTimezone,
  getDateObjectFromInTimezone,
  getDateObjectFromQuerystring,
  getDateQuerystring,
  getDateStartInTimezone,
  isDateQuerystringValid,
  isIntervalNow,
  type DateObject,
} from '#/rules/dates';
import { isEventOnDay } from '#/rules/events';
import type { Event } from '#/rules/records/events';
import { compareTexts } from '#/rules/text-order';
import { useNow } from '#/shell/clock';
import { useOrganization } from '#/shell/location-loader';

import { getFilteredEvents } from './event-list';
import { getEventHref } from './paths';
import { useEventsBetween } from './queries';

export function useShownMonth() {
  const { locale } = useIntl();
  const { id, timezoneId } = useOrganization();
  const { date: text } = useRoute<{ date?: unknown }>().params;
  const now = useNow();
  const date = isDateQuerystringValid(text)
    ? getDateObjectFromQuerystring(text)
    : getDateObjectFromInTimezone({ date: now, timezoneId });
  const days = getCalendarDays({ date, locale });
  const { items } = useEventsBetween(id, {
    start: getDateStartInTimezone({ dateObject: days[0]!.date, timezoneId }),
    end: getDateEndInTimezone({ dateObject: days.at(-1)!.date, timezoneId }),
  });
  return { date, events: items };
}

export function EventsCalendar({
  month: { date, events },
  searchValue = '',
}: {
  month: ReturnType<typeof useShownMonth>;
  searchValue?: string;
}) {
  const { locale } = useIntl();
  const { timezoneId } = useOrganization();
  const now = useNow();
  const shown = getFilteredEvents(events, searchValue)
    .filter(({ cancelDate }) => !cancelDate)
    .sort((a, b) => compareTexts(a.createDate ?? '', b.createDate ?? ''));
  const programme = new Map(
    getCalendarDays({ date, locale }).map(({ date: day }) => {
      const dayStart = getDateStartInTimezone({ dateObject: day, timezoneId });
      const dayEnd = getDateEndInTimezone({ dateObject: day, timezoneId });
      return [
        getDateQuerystring(day),
        {
          isToday: isIntervalNow(dayStart, dayEnd, now),
          events: shown.filter((event) => isEventOnDay(event, { dayStart, dayEnd })),
        },
      ];
    }),
  );
  return (
    <View style={styles.page}>
      <FiltersBar date={date} />
      <MonthGrid
        isPage
        date={date}
        renderDay={(day) => <Day day={day} {...programme.get(getDateQuerystring(day.date))} />}
      />
    </View>
  );
}

function FiltersBar({ date }: { date: DateObject }) {
  const intl = useIntl();
  const navigation = useNavigation();
  const { timezoneId } = useOrganization();
  const { onBackground, primary } = useThemeNative();
  const change = (newDate: DateObject) => navigation.setParams({ date: getDateQuerystring(newDate) });
  return (
    <View style={styles.bar}>
      <ButtonRound
        typeAndroid="text"
        label={formatToday({ intl })}
        onPress={() => change(getDateObjectFromInTimezone({ date: Date.now(), timezoneId }))}
      />
      <MonthArrows date={date} color={primary} onChange={change} />
      <Text
        maxFontSizeMultiplier={1.3}
        numberOfLines={2}
        style={[fontMaterialStyles.textAppearanceTitleMedium, styles.month, { color: onBackground }]}
      >
        {formatMonth(intl, date)}
      </Text>
    </View>
  );
}

function Day({
  day: { date, isCurrentMonth },
  events = [],
  isToday = false,
}: {
  day: CalendarDay;
  events?: Event[];
  isToday?: boolean;
}) {
  const theme = useThemeNative();
  const circle = { backgroundColor: isCurrentMonth ? theme.primary : theme.surfaceVariant };
  const color = isCurrentMonth ? theme.onBackground : theme.onSurface38;
  return (
    <View style={styles.day}>
      <View style={[styles.number, isToday && circle]}>
        <Text
          maxFontSizeMultiplier={1}
          style={[fontMaterialStyles.textAppearanceBodySmall, { color: isToday ? fixedColors.white : color }]}
        >
          {date.day}
        </Text>
      </View>
      {events.map((event) => (
        <LinkEvent key={event.id} event={event} href={getEventHref(event)} />
      ))}
    </View>
  );
}

function LinkEvent({ event: { title }, href }: { event: Event; href: string }) {
  const { onBackground } = useThemeNative();
  const press = usePress({ href });
  return (
    // Only below: an area above would take touches from the link there.
    <Pressable role="link" hitSlop={{ bottom: 20 }} onPress={press} style={styles.link}>
      <Text
        maxFontSizeMultiplier={1.1}
        numberOfLines={1}
        style={[fontMaterialStyles.textAppearanceBodySmall, { color: onBackground }]}
      >
        {title}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  bar: {
    height: BUTTON_FULL_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
  },
  month: { flexShrink: 1, minWidth: 0 },
  day: { padding: 4 },
  number: {
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    width: 20,
    height: 20,
    borderRadius: 10,
  },
  link: { paddingVertical: 2 },
});
