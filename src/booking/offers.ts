import { getSeatsAvailable, getSlotsAvailable } from '#/rules/availability';
import type { DateObject } from '#/rules/dates';
import type { Booking } from '#/rules/records/bookings';
import type { Organization } from '#/rules/records/locations';
import type { Membership } from '#/rules/records/memberships';
import type { Resource } from '#/rules/records/resources';
import type { RoleType } from '#/rules/records/roles';
import { getResourceIsAssignedToMe } from '#/rules/resources';
import { isResourceAlreadyClosed, isSchedulePublicDateDisabled } from '#/rules/schedules';
import { compareByName, compareTexts } from '#/rules/text-order';

/** How a resource stands on a day. */
export type Offer = {
  id: string;
  resource: Resource;
  /** As many as can be booked together at the best time of the day. Nobody knows without the day's bookings. */
  seatsAvailable: number | undefined;
  /** It does not open on that day, or has closed already. */
  isClosed: boolean;
  /** It has as many as are wanted; nothing while that is not known. */
  isFree: boolean | undefined;
};

type OfferedDay = {
  dateObject: DateObject;
  membership: Pick<Membership, 'id' | 'companyRef'> | undefined;
  now: number;
  organization: Pick<Organization, 'schedule' | 'timezoneId'>;
  roleType: RoleType | undefined;
};

/** First what the member rents, then what is free, enough of it before too little, and by title. */
export function getOffers({
  bookings,
  resources,
  seats,
  ...day
}: OfferedDay & {
  /** By the id of what is booked, once they are there. */
  bookings: ReadonlyMap<string, Booking[]> | undefined;
  resources: Resource[];
  /** How many places are wanted. */
  seats: number;
}): Offer[] {
  const { dateObject, membership, now, organization, roleType } = day;
  return resources
    .map((resource) => {
      const slots =
        bookings &&
        getSlotsAvailable({
          bookings: bookings.get(resource.id) ?? [],
          dateObject,
          membershipRoleType: roleType,
          nowTimestamp: now,
          organization,
          resource,
        });
      const seatsAvailable = slots && getSeatsAvailable(slots);
      const hasEnough = seatsAvailable === undefined ? undefined : seatsAvailable >= seats;
      const isOver = isClosed({ ...day, resource }, now);
      const isMine = getResourceIsAssignedToMe({
        resource,
        dateObject,
        timezoneId: organization.timezoneId,
        membership,
      });
      return {
        offer: {
          id: resource.id,
          resource,
          seatsAvailable,
          isClosed: isOver,
          isFree: isOver ? false : hasEnough,
        },
        rank: [isMine, Boolean(seatsAvailable), hasEnough].map((isFirst) => (isFirst ? 0 : 1)).join(''),
      };
    })
    .sort((a, b) => compareTexts(a.rank, b.rank) || compareByName(a.offer.resource, b.offer.resource))
    .map(({ offer }) => offer);
}

/** Whether nothing can be booked whatever is free: it does not open that day, or has closed already. */
export function isClosed(
  day: Pick<OfferedDay, 'dateObject' | 'organization' | 'roleType'> & { resource: Resource },
  now: number,
): boolean {
  return isSchedulePublicDateDisabled(day) || isResourceAlreadyClosed(day, now);
}
