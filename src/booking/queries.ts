import { useEffect } from 'react';

import { useReFocusEffect } from '#/components/navigation';
import { getDateEndInTimezone, getDateStartInTimezone, type DateObject } from '#/rules/dates';
import { isRefusal } from '#/rules/exceptions';
import { fillPath, type Query } from '#/rules/paths';
import type { Booking } from '#/rules/records/bookings';
import type { Organization } from '#/rules/records/locations';
import type { Floor, Resource, ResourceType } from '#/rules/records/resources';
import type { ListAnswer } from '#/shell/pages';
import { useRecord } from '#/shell/records';
import { extendQuery, useQuery } from '#/shell/request-cache';

type ResourceList = { organizationId: string; types: ResourceType[] };

export function useResources(list: ResourceList | undefined) {
  const query = useQuery<ListAnswer<'resources', Resource>>(list && getResourcesPath(list));
  return extendQuery(query, { resources: query.data?.resources ?? noResources });
}

export function useResource({ id, ...list }: ResourceList & { id: string }) {
  const query = useRecord<Resource>({
    path: fillPath('/resources/v1.0/:id', { id }),
    name: 'resource',
    id,
    list: { path: getResourcesPath(list), name: 'resources' },
    isHiddenByFailure: true,
  });
  const { record, isNotFound } = query;
  const isOfOtherType = record !== undefined && !list.types.includes(record.type);
  return extendQuery(query, {
    record: isOfOtherType ? undefined : record,
    isNotFound: isNotFound || isOfOtherType,
  });
}

// The platform expects the commas between these types unescaped, but those of `resourceType` escaped.
function getResourcesPath({ organizationId, types }: ResourceList): string {
  return `${fillPath('/resources/v1.0', {}, { organizationRef: organizationId })}&types=${types.join(',')}`;
}

export function useFloors(organizationId: string | undefined) {
  const query = useQuery<ListAnswer<'floors', Floor>>(
    organizationId && fillPath('/floors/v1.0', {}, { organizationRef: organizationId }),
  );
  return extendQuery(query, { floors: query.data?.floors ?? noFloors });
}

export function useBookings(query: Query) {
  const answer = useQuery<BookingsAnswer>(getBookingsPath(query));
  // Whoever may not read the bookings, such as a visitor, can still choose a time.
  const data = answer.data ?? (isRefusal(answer.error) ? {} : undefined);
  const bookings = data?.bookings?.filter(({ deleteDate }) => !deleteDate) ?? noBookings;
  return extendQuery(answer, { data, bookings, bookingsByResource: groupByResource(bookings) });
}

const getBookingsPath = (query: Query) => fillPath('/room_bookings/v1.3', {}, query);

type BookedDay = {
  dateObject: DateObject;
  organization: Pick<Organization, 'id' | 'timezoneId'>;
  types: ResourceType[];
};

export function getDayQuery(
  { dateObject, organization: { id, timezoneId }, types }: BookedDay,
  limit?: number,
): Query {
  return {
    'startDate[lt]': getDateEndInTimezone({ dateObject, timezoneId }).toISOString(),
    'endDate[gt]': getDateStartInTimezone({ dateObject, timezoneId }).toISOString(),
    limit,
    organizationRef: id,
    resourceType: types.join(','),
  };
}

export function useDayBookings(day: BookedDay) {
  const { organization, types } = day;
  // A full response may lack some bookings: asks again, with a limit that is enough for all resources.
  const { data } = useQuery<BookingsAnswer>(getBookingsPath(getDayQuery(day, MAX_BOOKINGS_A_DAY)));
  const isCut = (data?.bookings?.length ?? 0) >= MAX_BOOKINGS_A_DAY;
  const { resources } = useResources(isCut ? { organizationId: organization.id, types } : undefined);
  return useBookings(getDayQuery(day, Math.max(1, resources.length) * MAX_BOOKINGS_A_DAY));
}

/** Per resource: one every five minutes. */
export const MAX_BOOKINGS_A_DAY = 12 * 24;

type BookingsAnswer = ListAnswer<'bookings', Booking>;

export function isBeingPaid({ purchaseStatus }: Booking): boolean {
  return purchaseStatus === 'BOOKING_PURCHASE_IN_PROCESS';
}

function groupByResource(bookings: Booking[]): ReadonlyMap<string, Booking[]> {
  const groups = new Map<string, Booking[]>();
  for (const booking of bookings) {
    const group = groups.get(booking.resourceRef);
    if (group) group.push(booking);
    else groups.set(booking.resourceRef, [booking]);
  }
  return groups;
}

const noResources: Resource[] = [];
const noFloors: Floor[] = [];
const noBookings: Booking[] = [];

export function useWatchedBookings(query: Query) {
  const answer = useBookings(query);
  const { mutate } = answer;
  useReFocusEffect(() => void mutate());
  useEffect(() => {
    const timer = setInterval(() => void mutate(), 30_000);
    return () => clearInterval(timer);
  }, [mutate]);
  return answer;
}
