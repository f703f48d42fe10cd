import { hasMembershipVisibilityAccess } from './access.ts';
import { getDateEndInTimezone, getDateStartInTimezone, type DateObject } from './dates.ts';
import type { AppIntl, Message } from './intl.ts';
import { isStringTrimmedEmpty } from './names.ts';
import { pluralText, type PluralMessages } from './plurals.ts';
import type { Organization } from './records/locations.ts';
import type { Membership } from './records/memberships.ts';
import type { Resource, ResourceAssignment, ResourceSummary, ResourceType } from './records/resources.ts';
import type { RoleType } from './records/roles.ts';
import type { Schedule } from './records/schedules.ts';

export const RESOURCE_TYPE_DEDICATED_DESK = 'dedicatedDesk';
export const RESOURCE_TYPE_EQUIPMENT = 'equipment';
export const RESOURCE_TYPE_HOT_DESK = 'hotDesk';
export const RESOURCE_TYPE_OFFICE = 'office';
export const RESOURCE_TYPE_PARKING_LOT = 'parkingLot';
export const RESOURCE_TYPE_ROOM = 'room';

const seatWords: PluralMessages = {
  one: { id: 'seat-one', defaultMessage: 'seat' },
  few: { id: 'seats-few', defaultMessage: 'seats' },
  other: { id: 'seats-other', defaultMessage: 'seats' },
};

const itemWords: PluralMessages = {
  one: { id: 'item-one', defaultMessage: 'item' },
  few: { id: 'items-few', defaultMessage: 'items' },
  other: { id: 'items-other', defaultMessage: 'items' },
};

const parkingSpaceWords: PluralMessages = {
  one: { id: 'parking-space-one', defaultMessage: 'parking space' },
  few: { id: 'parking-spaces-few', defaultMessage: 'parking spaces' },
  other: { id: 'parking-spaces-other', defaultMessage: 'parking spaces' },
};

const resourceTypes: Record<ResourceType, { label: Message; icon: string; countWords: PluralMessages }> = {
  dedicatedDesk: {
    label: { id: 'uZ9TQ+', defaultMessage: 'Dedicated desk' },
    icon: 'event-seat',
    countWords: seatWords,
  },
  equipment: {
    label: { id: 'r80fiF', defaultMessage: 'Equipment' },
    icon: 'power',
    countWords: itemWords,
  },
  hotDesk: {
    label: { id: '7C0aef', defaultMessage: 'Hot desk' },
    icon: 'event-seat',
    countWords: seatWords,
  },
  office: {
    label: { id: '+4MjlG', defaultMessage: 'Office' },
    icon: 'door-front',
    countWords: seatWords,
  },
  parkingLot: {
    label: { id: 'oaM62g', defaultMessage: 'Parking lot' },
    icon: 'local-parking',
    countWords: parkingSpaceWords,
  },
  room: {
    label: { id: '2Ml/7i', defaultMessage: 'Room' },
    icon: 'meeting-room',
    countWords: seatWords,
  },
};

export function getResourceTypeLabel(intl: AppIntl, type: string | null | undefined): string | undefined {
  const label = findResourceType(type, 'getResourceTypeLabel')?.label;
  return label && intl.formatMessage(label);
}

export function getResourceTypeIconAndroid({
  type,
}: {
  type: string | null | undefined;
}): string | undefined {
  return findResourceType(type, 'getResourceTypeIconAndroid')?.icon;
}

export function getSeatsLabel({ intl, seats }: { intl: AppIntl; seats: number }): string {
  return pluralText(intl, seats, seatWords);
}

export function getItemsLabel({ intl, items }: { intl: AppIntl; items: number }): string {
  return pluralText(intl, items, itemWords);
}

export function displaySeatsLabel({
  intl,
  seats,
  type,
}: {
  intl: AppIntl;
  seats: number;
  type: string | null | undefined;
}): string {
  return `${seats} ${pluralText(intl, seats, findResourceType(type)?.countWords ?? seatWords)}`;
}

export function getBookedResourceLabel({
  intl,
  seats,
  title,
  type,
}: {
  intl: AppIntl;
  seats: number | null | undefined;
  title: string | null | undefined;
  type: ResourceType | undefined;
}): string {
  if (type && type !== RESOURCE_TYPE_ROOM) return displaySeatsLabel({ intl, seats: seats ?? 1, type });
  return title && !isStringTrimmedEmpty(title)
    ? title
    : intl.formatMessage({ id: 'eRi8ww', defaultMessage: 'No title' });
}

type MemberDay = {
  resource: Pick<Resource, 'assignments'>;
  dateObject: DateObject;
  timezoneId?: string;
  /** At the location of the resource. */
  membership?: Pick<Membership, 'id' | 'companyRef'> | null;
};

export function getResourceAssignmentsEntireInDate(
  resource: Pick<Resource, 'assignments'>,
  dateObject: DateObject,
  timezoneId?: string,
): ResourceAssignment[] {
  return getAssignmentsInDate(resource, dateObject, timezoneId).filter((assignment) => assignment.entire);
}

export function getResourceAssignedCapacityInDate(
  resource: Pick<Resource, 'assignments'>,
  dateObject: DateObject,
  timezoneId?: string,
): number {
  return getAssignmentsInDate(resource, dateObject, timezoneId)
    .filter((assignment) => !assignment.entire)
    .reduce((sum, assignment) => sum + (assignment.quantity ?? 0), 0);
}

export function getResourceIsAssignedToMe({
  resource,
  dateObject,
  timezoneId,
  membership,
}: MemberDay): boolean {
  return hasOwnAssignment(getResourceAssignmentsEntireInDate(resource, dateObject, timezoneId), membership);
}

export function getResourceIsAssignedNotToMe({
  resource,
  dateObject,
  timezoneId,
  membership,
}: MemberDay): boolean {
  const assignments = getResourceAssignmentsEntireInDate(resource, dateObject, timezoneId);
  return assignments.length > 0 && !hasOwnAssignment(assignments, membership);
}

export function hasResourceAccess({
  resource,
  roleType,
  ...day
}: Omit<MemberDay, 'resource'> & {
  resource: Pick<Resource, 'assignments' | 'visibilityType'> | null | undefined;
  roleType?: RoleType | null;
}): boolean {
  return (
    resource != null &&
    hasMembershipVisibilityAccess(roleType, resource.visibilityType) &&
    !getResourceIsAssignedNotToMe({ resource, ...day })
  );
}

export function getResourceSchedule({
  organization,
  resource,
}: {
  organization: Pick<Organization, 'schedule'>;
  resource: Pick<Resource, 'schedule'>;
}): Schedule | undefined {
  return resource.schedule?.enabled ? resource.schedule : organization.schedule;
}

export function displayResourceLocation(
  resource: Pick<ResourceSummary, 'organization' | 'title'> | null | undefined,
): string | undefined {
  return resource ? [resource.organization?.title, resource.title].filter(Boolean).join(', ') : undefined;
}

function findResourceType(type: string | null | undefined, caller?: string) {
  if (type != null && Object.hasOwn(resourceTypes, type)) return resourceTypes[type as ResourceType];
  if (caller) console.warn(`A \`${caller}\` method received an unexpected \`case\` value.`);
  return undefined;
}

function getAssignmentsInDate(
  { assignments }: Pick<Resource, 'assignments'>,
  dateObject: DateObject,
  timezoneId?: string,
): ResourceAssignment[] {
  if (!assignments?.length) return [];
  const dayStart = getDateStartInTimezone({ dateObject, timezoneId });
  const dayEnd = getDateEndInTimezone({ dateObject, timezoneId });
  return assignments.filter(({ subscription }) => {
    if (!subscription?.startDate) return false;
    const isOver = subscription.endDate ? new Date(subscription.endDate) <= dayStart : false;
    return new Date(subscription.startDate) < dayEnd && !isOver;
  });
}

function hasOwnAssignment(assignments: ResourceAssignment[], membership: MemberDay['membership']): boolean {
  if (!membership) return false;
  return assignments.some(
    ({ membership: holder, company }) =>
      holder?.id === membership.id || (membership.companyRef && company?.id === membership.companyRef),
  );
}
