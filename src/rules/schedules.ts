import { isMembershipRoleTypeAdminOrMember } from './access.ts';
import { formatInterval, getTimeConfig } from './date-texts.ts';
import {
  getDateFromDateObject,
  getDateQuerystring,
  getWeekdayFromObject,
  type DateObject,
  type Instant,
} from './dates.ts';
import type { AppIntl } from './intl.ts';
import type { Organization } from './records/locations.ts';
import type { Resource } from './records/resources.ts';
import type { RoleType } from './records/roles.ts';
import type { Schedule, ScheduleItem, SchedulePart, Weekday } from './records/schedules.ts';
import { getResourceSchedule } from './resources.ts';

export type ScheduleHours = ScheduleItem['hours'];

type RoleArguments = { roleType?: RoleType | null };
type LocationDay = RoleArguments & {
  dateObject: DateObject;
  organization: Pick<Organization, 'schedule' | 'timezoneId'>;
};
type ResourceDay = LocationDay & { resource: Pick<Resource, 'schedule'> };
type ResourcesDay = LocationDay & { resources: Pick<Resource, 'schedule'>[] };

export function getHoursAndMinutesFromString(text: string): [hour: number, minute: number] {
  const [hour = NaN, minute = 0] = text.split(':').map(Number);
  return [hour, minute];
}

export function getScheduleItemDefaultWeekday(
  schedule: Schedule | undefined,
  dateObject: DateObject,
): ScheduleItem | undefined {
  return getWeekdayItem(schedule?.default, dateObject);
}

export function getScheduleItemPublicWeekday(
  schedule: Schedule | undefined,
  dateObject: DateObject,
): ScheduleItem | undefined {
  return getWeekdayItem(schedule?.public, dateObject);
}

/** Closed days have hours, too: only `isSchedulePublicDateDisabled` tells whether a day is open. */
export function getScheduleHoursByRoleType({
  dateObject,
  schedule,
  roleType,
}: RoleArguments & { dateObject: DateObject; schedule: Schedule | undefined }): ScheduleHours | undefined {
  const part = getApplicablePart(schedule, roleType);
  return (getWeekdayItem(part, dateObject) ?? getValidItems(part)[0])?.hours;
}

export function getScheduleItemsByMembership({
  organization,
  resource,
  roleType,
}: RoleArguments & {
  organization: Pick<Organization, 'schedule'>;
  resource: Pick<Resource, 'schedule'>;
}): ScheduleItem[] {
  return getValidItems(getApplicablePart(getResourceSchedule({ organization, resource }), roleType));
}

export function getOrganizationScheduleDateFrom(day: LocationDay): Date {
  return getInstant(day, getHours(day, day.organization.schedule).from);
}

export function getOrganizationScheduleDateTo(day: LocationDay): Date {
  return getInstant(day, getHours(day, day.organization.schedule).to);
}

export function getResourceScheduleDateFrom(day: ResourceDay): Date {
  return getInstant(day, getHours(day, getResourceSchedule(day)).from);
}

export function getResourceScheduleDateTo(day: ResourceDay): Date {
  return getInstant(day, getHours(day, getResourceSchedule(day)).to);
}

export function getScheduleDateHours({ resources, ...day }: ResourcesDay): ScheduleHours {
  const schedules = resources.map((resource) => resource.schedule).filter((schedule) => schedule?.enabled);
  const hours = [...schedules, day.organization.schedule]
    .map((schedule) => getScheduleHoursByRoleType({ ...day, schedule }))
    .filter((found) => found !== undefined);
  if (hours.length === 0) return noHours;
  return hours.reduce((widest, { from, to }) => ({
    from: toMinutes(from) < toMinutes(widest.from) ? from : widest.from,
    to: toMinutes(to) > toMinutes(widest.to) ? to : widest.to,
  }));
}

export function getScheduleDateFrom(day: ResourcesDay): Date {
  return getInstant(day, getScheduleDateHours(day).from);
}

export function getScheduleDateTo(day: ResourcesDay): Date {
  return getInstant(day, getScheduleDateHours(day).to);
}

/** Whether the location or resource is closed all day, by the hours that apply to this role. */
export function isSchedulePublicDateDisabled({
  dateObject,
  organization,
  resource,
  roleType,
}: LocationDay & { resource?: Pick<Resource, 'schedule'> | null }): boolean {
  const schedule = resource ? getResourceSchedule({ organization, resource }) : organization.schedule;
  const part = getApplicablePart(schedule, roleType);
  if (!getWeekdayItem(part, dateObject)) return true;
  return part?.closedDays?.includes(getDateQuerystring(dateObject).slice(-'12-25'.length)) ?? false;
}

export function isLocationAlreadyClosed(day: LocationDay, now: Instant): boolean {
  return new Date(now) > getOrganizationScheduleDateTo(day);
}

export function isResourceAlreadyClosed(day: ResourceDay, now: Instant): boolean {
  return new Date(now) > getResourceScheduleDateTo(day);
}

export function formatScheduleInterval({ hours, intl }: { hours: ScheduleHours; intl: AppIntl }): string {
  const [from, to] = [hours.from, hours.to].map((text) =>
    // UTC prints the location's hours unchanged.
    intl.formatTime(toMinutes(text) * 60_000, getTimeConfig('UTC')),
  );
  if (from === to) return intl.formatMessage({ id: 'Vob6h4', defaultMessage: 'All day' });
  return formatInterval(from!, to!);
}

// Places without opening hours are closed: opening and closing are both at midnight.
const noHours: ScheduleHours = { from: '00:00', to: '00:00' };

const weekdays: Weekday[] = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'];

function getApplicablePart(
  schedule: Schedule | undefined,
  roleType: RoleArguments['roleType'],
): SchedulePart | undefined {
  return schedule?.public?.enabled && !isMembershipRoleTypeAdminOrMember(roleType)
    ? schedule.public
    : schedule?.default;
}

export function getValidItems(part: SchedulePart | undefined): ScheduleItem[] {
  return (part?.items ?? []).filter((item) => item?.days && item.hours?.from && item.hours.to);
}

function getWeekdayItem(part: SchedulePart | undefined, dateObject: DateObject): ScheduleItem | undefined {
  const weekday = weekdays[getWeekdayFromObject(dateObject)];
  return weekday && getValidItems(part).find((item) => item.days[weekday]);
}

function getHours({ dateObject, roleType }: LocationDay, schedule: Schedule | undefined): ScheduleHours {
  return getScheduleHoursByRoleType({ dateObject, schedule, roleType }) ?? noHours;
}

function getInstant({ dateObject, organization }: LocationDay, time: string): Date {
  const [hour, minute] = getHoursAndMinutesFromString(time);
  return getDateFromDateObject({
    date: { ...dateObject, hour, minute },
    timezoneId: organization.timezoneId,
  });
}

export function toMinutes(time: string): number {
  const [hour, minute] = getHoursAndMinutesFromString(time);
  return hour * 60 + minute;
}
