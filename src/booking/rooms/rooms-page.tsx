import { useRef } from 'react';

import { DayBar, DayChip, FloorChip } from '#/booking/day-bar';
import { BookingsFailed } from '#/booking/day-notices';
import { FloorPlan } from '#/booking/floor-plan';
import { useFloors, useResources, useWatchedBookings } from '#/booking/queries';
import { useRouteDay } from '#/booking/route-day';
import { useIntl } from '#/components/intl';
import { PageViewColumn100vh } from '#/components/layout';
import { useLinkTo, useNavigation, useRoute } from '#/components/navigation';
import { PageBodyNoData } from '#/components/page-bodies';
import { PageBodyQuery } from '#/components/page-query';
import { trackMixpanelEvent } from '#/device/analytics';
import { getDateQuerystring, isIntervalNow } from '#/rules/dates';
import { fillPath } from '#/rules/paths';
import type { Resource } from '#/rules/records/resources';
import { getResourceIsAssignedToMe, hasResourceAccess, RESOURCE_TYPE_ROOM } from '#/rules/resources';
import { getCalendarAxisXItem, getCalendarSlots, getCalendarSpan } from '#/rules/room-calendar';
import {
  getScheduleDateFrom,
  getScheduleDateHours,
  getScheduleDateTo,
  isResourceAlreadyClosed,
  isSchedulePublicDateDisabled,
} from '#/rules/schedules';
import { compareByName } from '#/rules/text-order';
import { useNow } from '#/shell/clock';
import { useOrganization, useRoleType } from '#/shell/location-loader';
import { LocationPage } from '#/shell/location-page';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useSWRMembershipTypeMemberInOrganization } from '#/shell/queries';

import { Calendar, type CalendarHandle } from './calendar';
import { useCalendarPress } from './calendar-press';
import { CalendarColumnTitle, COLUMN_TITLE_HEIGHT } from './column-title';

export function PageOrganizationRoomsMain() {
  const intl = useIntl();
  useTrackMixpanelPageViewedEvent({ page: 'Rooms' });
  return (
    <LocationPage titleText={intl.formatMessage({ id: 'xIHOhT', defaultMessage: 'Rooms' })}>
      <PageBodyRooms />
    </LocationPage>
  );
}

function PageBodyRooms() {
  const intl = useIntl();
  const organization = useOrganization();
  const roleType = useRoleType();
  const { membership } = useSWRMembershipTypeMemberInOrganization({ organizationId: organization.id });
  const { day } = useRouteDay({ isRepaired: true });
  const query = useResources({ organizationId: organization.id, types: [RESOURCE_TYPE_ROOM] });

  const { timezoneId } = organization;
  const member = { dateObject: day, membership, timezoneId };
  const getRank = (resource: Resource) => (getResourceIsAssignedToMe({ ...member, resource }) ? 0 : 1);
  const rooms = query.resources
    .filter((resource) => hasResourceAccess({ ...member, resource, roleType }))
    .sort((a, b) => getRank(a) - getRank(b) || compareByName(a, b));
  if (rooms.length > 0) return <Day rooms={rooms} />;
  return (
    <PageBodyQuery
      query={query}
      errorText={{ id: 'Limjdn', defaultMessage: "Couldn't show rooms." }}
      canRetry={false}
    >
      <PageBodyNoData
        title={intl.formatMessage({ id: 'PtsOv9', defaultMessage: 'No rooms' })}
        text={intl.formatMessage({ id: 'DDohc0', defaultMessage: 'Easily find and book rooms.' })}
      />
    </PageBodyQuery>
  );
}

function Day({ rooms }: { rooms: Resource[] }) {
  const intl = useIntl();
  const linkTo = useLinkTo();
  const navigation = useNavigation();
  const nowTimestamp = useNow();
  const organization = useOrganization();
  const membershipRoleType = useRoleType();
  const { membership } = useSWRMembershipTypeMemberInOrganization({ organizationId: organization.id });
  const { date, floorId } = useRoute<{ date?: string; floorId?: string | null }>().params;
  const { day: dateObject, today } = useRouteDay();
  const { floors, isLoading: floorsIsLoading } = useFloors(organization.id);
  const calendar = useRef<CalendarHandle>(null);

  const day = { dateObject, organization, resources: rooms, roleType: membershipRoleType };
  const bookings = useWatchedBookings({
    'startDate[lt]': getScheduleDateTo(day).toISOString(),
    'endDate[gt]': getScheduleDateFrom(day).toISOString(),
    offset: 0,
    order: 'asc',
    organizationRef: organization.id,
    resourceType: RESOURCE_TYPE_ROOM,
  });
  const press = useCalendarPress(rooms);

  const items = rooms.map((room) =>
    getCalendarAxisXItem({
      bookings: bookings.bookingsByResource.get(room.id) ?? [],
      dateObject,
      membership,
      membershipRoleType,
      nowTimestamp,
      organization,
      room,
    }),
  );
  const span = getCalendarSpan([getScheduleDateHours(day)]);
  /** Today: free now. On another day: free at some time, even beyond the booking period. */
  const isFree = (resource: Resource) => {
    const item = items.find(({ room }) => room.id === resource.id);
    const place = { ...day, resource };
    if (!bookings.data || !item) return undefined;
    if (isResourceAlreadyClosed(place, nowTimestamp) || isSchedulePublicDateDisabled(place)) return false;
    return getDateQuerystring(dateObject) === getDateQuerystring(today)
      ? !item.bookings.some(({ startDate, endDate }) => isIntervalNow(startDate, endDate, nowTimestamp))
      : getCalendarSlots({ ...item, isDayDisabled: false }, span, organization.timezoneId).some(
          ({ isDisabled }) => !isDisabled,
        );
  };

  return (
    <PageViewColumn100vh edges={['right', 'left']}>
      <DayBar onToday={() => calendar.current?.updatePosition()}>
        <DayChip />
        <FloorChip
          floors={floors}
          floorId={floorId}
          firstEntry={intl.formatMessage({ id: 'Coy6SH', defaultMessage: 'Calendar' })}
          onChange={(id) => navigation.setParams({ floorId: id })}
        />
      </DayBar>
      <BookingsFailed query={bookings} />
      {floorId ? (
        <FloorPlan
          floor={floors.find(({ id }) => id === floorId)}
          floorsIsLoading={floorsIsLoading}
          resources={rooms}
          getResourceIsAvailable={isFree}
          onResourcePress={({ id }) => {
            trackMixpanelEvent('Floor Plan Resource Pressed');
            const ids = { organizationId: organization.id, roomId: id };
            linkTo(fillPath('/suite/organizations/:organizationId/rooms/:roomId', ids, { date }));
          }}
        />
      ) : (
        <Calendar
          ref={calendar}
          axisXItems={items}
          bookings={bookings}
          span={span}
          getLabel={({ room }) => room.title}
          headerHeight={COLUMN_TITLE_HEIGHT}
          renderColumnTitle={({ isDayDisabled, room }) => (
            <CalendarColumnTitle isDayDisabled={isDayDisabled} room={room} />
          )}
          onPress={press}
        />
      )}
    </PageViewColumn100vh>
  );
}
