import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { DayBar } from '#/booking/day-bar';
import { BookingsFailed } from '#/booking/day-notices';
import { MAX_BOOKINGS_A_DAY, useResource, useWatchedBookings } from '#/booking/queries';
import { useResourceButtons } from '#/booking/resource-buttons';
import { useRouteDay } from '#/booking/route-day';
import { moveDay } from '#/components/calendar-days';
import { fontMaterialStyles } from '#/components/fonts';
import { useIntl } from '#/components/intl';
import { PageViewColumn100vh } from '#/components/layout';
import { useRoute } from '#/components/navigation';
import { PageBodyErrorNoPermission } from '#/components/page-bodies';
import { TextUniversalSubhead } from '#/components/texts';
import { fixedColors, useThemeNative } from '#/components/theme';
import { hasMembershipVisibilityAccess } from '#/rules/access';
import { formatInterval, getDateConfig } from '#/rules/date-texts';
import {
  formatCalendarDay,
  getDateQuerystring,
  getWeekdayFromObject,
  getWeekStart,
  isIntervalInInterval,
  type DateObject,
} from '#/rules/dates';
import { fillPath } from '#/rules/paths';
import type { Booking } from '#/rules/records/bookings';
import type { Resource } from '#/rules/records/resources';
import { getCalendarAxisXItem, getCalendarSpan } from '#/rules/room-calendar';
import {
  getResourceScheduleDateFrom,
  getResourceScheduleDateTo,
  getScheduleItemsByMembership,
} from '#/rules/schedules';
import { useNow } from '#/shell/clock';
import { useIsRoleKnown, useOrganization, useRoleType } from '#/shell/location-loader';
import { LocationPage } from '#/shell/location-page';
import { PageBodyNoAccess } from '#/shell/no-access';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useSWRMembershipTypeMemberInOrganization } from '#/shell/queries';
import { PageBodyRecord } from '#/shell/record-page';

import { Calendar, type CalendarHandle } from './calendar';
import { useCalendarPress } from './calendar-press';
import { CalendarText } from './calendar-text';

export function PageOrganizationRoomCalendar() {
  const { id: organizationId } = useOrganization();
  const membershipRoleType = useRoleType();
  const isRoleKnown = useIsRoleKnown();
  const { roomId } = useRoute<{ roomId: string }>().params;
  const query = useResource({ id: roomId, organizationId, types: ['room'] });
  useTrackMixpanelPageViewedEvent({ page: 'Room Calendar' });

  const room = query.record;
  const isOffered = room && hasMembershipVisibilityAccess(membershipRoleType, room.visibilityType);
  const rightButtons = useResourceButtons({
    path: fillPath('/suite/organizations/:organizationId/rooms/:roomId', { organizationId, roomId }),
    properties: { resourceId: roomId },
    resource: isOffered ? room : undefined,
  });

  return (
    <LocationPage titleText={room?.title} rightButtons={rightButtons}>
      <PageBodyRecord
        query={query}
        errorText={{ id: 'ebeg/w', defaultMessage: "Couldn't show room." }}
        notFoundText={{ id: 'XwRbEY', defaultMessage: 'The room does not exist or was deleted.' }}
      >
        {(record) => {
          if (isOffered) return <Week room={record} />;
          return isRoleKnown ? <PageBodyErrorNoPermission /> : <PageBodyNoAccess />;
        }}
      </PageBodyRecord>
    </LocationPage>
  );
}

function Week({ room }: { room: Resource }) {
  const intl = useIntl();
  const nowTimestamp = useNow();
  const organization = useOrganization();
  const membershipRoleType = useRoleType();
  const { membership } = useSWRMembershipTypeMemberInOrganization({ organizationId: organization.id });
  const { day, today } = useRouteDay({ isRepaired: true });
  const calendar = useRef<CalendarHandle>(null);

  const place = { organization, resource: room, roleType: membershipRoleType };
  const week = getWeek(day, intl.locale);
  const [first, last] = [week[0]!, week[6]!];
  const { bookings, ...query } = useWatchedBookings({
    'startDate[lt]': getResourceScheduleDateTo({ ...place, dateObject: last }).toISOString(),
    'endDate[gt]': getResourceScheduleDateFrom({ ...place, dateObject: first }).toISOString(),
    limit: 7 * MAX_BOOKINGS_A_DAY,
    order: 'asc',
    resourceRef: room.id,
  });
  const press = useCalendarPress([room]);

  const items = week.map((dateObject) => {
    const item = getCalendarAxisXItem({
      bookings,
      dateObject,
      membership,
      membershipRoleType,
      nowTimestamp,
      organization,
      room,
    });
    const isOfDay = ({ startDate, endDate }: Booking) =>
      isIntervalInInterval(startDate, endDate, item.scheduleFromMsec, item.scheduleUntilMsec);
    return { ...item, bookings: bookings.filter(isOfDay) };
  });
  const fromOptions = first.year === last.year ? { ...getDateConfig(), year: undefined } : getDateConfig();
  return (
    <PageViewColumn100vh edges={['right', 'left']}>
      <DayBar days={7} isScrolling={false} onToday={() => calendar.current?.updatePosition()}>
        <TextUniversalSubhead maxFontSizeMultiplier={1.3} style={styles.week}>
          {formatInterval(
            formatCalendarDay(intl, first, fromOptions),
            formatCalendarDay(intl, last, getDateConfig()),
          )}
        </TextUniversalSubhead>
      </DayBar>
      <BookingsFailed query={query} />
      <Calendar
        ref={calendar}
        bookings={query}
        axisXItems={items}
        span={getCalendarSpan(getScheduleItemsByMembership(place).map(({ hours }) => hours))}
        getLabel={({ dateObject }) => formatCalendarDay(intl, dateObject, fullDay)}
        headerHeight={56}
        renderColumnTitle={({ dateObject, isDayDisabled }) => (
          <CalendarRoomTitleDefault
            h1={String(dateObject.day)}
            h2={formatCalendarDay(intl, dateObject, { weekday: 'long' })}
            isDayDisabled={isDayDisabled}
            isToday={getDateQuerystring(dateObject) === getDateQuerystring(today)}
          />
        )}
        onPress={press}
      />
    </PageViewColumn100vh>
  );
}

const fullDay = { weekday: 'long', month: 'long', day: 'numeric' } as const;

function getWeek(day: DateObject, locale: string): DateObject[] {
  const weekday = (7 + getWeekdayFromObject(day) - getWeekStart(locale)) % 7;
  return Array.from({ length: 7 }, (_, index) => moveDay(day, index - weekday));
}

/** The title of a day. */
export function CalendarRoomTitleDefault({
  h1,
  h2,
  isDayDisabled,
  isToday,
}: {
  h1: string;
  h2: string;
  isDayDisabled: boolean;
  isToday: boolean;
}) {
  const { onBackground, onSurface38, onSurfaceVariant, primary, surfaceVariant } = useThemeNative();
  const color = isDayDisabled ? onSurface38 : onBackground;
  const [disc, number] = isDayDisabled ? [surfaceVariant, onSurfaceVariant] : [primary, fixedColors.white];
  return (
    <View style={styles.title}>
      <View style={[styles.number, isToday && { backgroundColor: disc }]}>
        <CalendarText
          style={[fontMaterialStyles.textAppearanceTitleMedium, { color: isToday ? number : color }]}
        >
          {h1}
        </CalendarText>
      </View>
      <CalendarText
        style={[
          fontMaterialStyles.textAppearanceBodySmall,
          styles.weekday,
          { color: isToday && !isDayDisabled ? primary : color },
        ]}
      >
        {h2}
      </CalendarText>
    </View>
  );
}

const styles = StyleSheet.create({
  week: { flex: 1 },
  title: { alignItems: 'center', paddingHorizontal: 4, paddingBottom: 4 },
  number: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center', borderRadius: 16 },
  weekday: { textTransform: 'uppercase' },
});
