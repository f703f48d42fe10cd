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

export type ResourceOffer = {
  id: string;
  resource: Resource;
  /** Free seats at the best time of the day. Undefined without the day's bookings. */
  seatsAvailable: number | undefined;
  /** Closed all day, or by now. */
  isClosed: boolean;
  /** Open, with enough free seats. Undefined while unknown. */
  isFree: boolean | undefined;
};

type OfferedDay = {
  dateObject: DateObject;
  membership: Pick<Membership, 'id' | 'companyRef'> | undefined;
  now: number;
  organization: Pick<Organization, 'schedule' | 'timezoneId'>;
  roleType: RoleType | undefined;
};

/** Sorted: rented by the member, enough free seats, too few, the rest; then by title. */
export function getOffers({
  bookings,
  resources,
  seats,
  ...day
}: OfferedDay & {
  bookings: ReadonlyMap<string, Booking[]> | undefined;
  resources: Resource[];
  seats: number;
}): ResourceOffer[] {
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

export function isClosed(
  day: Pick<OfferedDay, 'dateObject' | 'organization' | 'roleType'> & { resource: Resource },
  now: number,
): boolean {
  return isSchedulePublicDateDisabled(day) || isResourceAlreadyClosed(day, now);
}
