import {
  getDateTimeObjectInTimezone,
  getWeekDayFormattedLong,
  isIntervalNow,
  isWeekStartsFromSunday,
} from '#/rules/dates';
import type { AppIntl } from '#/rules/intl';
import type { Organization } from '#/rules/records/locations';
import type { RoleType } from '#/rules/records/roles';
import type { SchedulePart, Weekday } from '#/rules/records/schedules';
import {
  formatScheduleInterval,
  getValidItems,
  getOrganizationScheduleDateFrom,
  getOrganizationScheduleDateTo,
  getScheduleHoursByRoleType,
  isSchedulePublicDateDisabled,
  type ScheduleHours,
} from '#/rules/schedules';

/** `hours` are today's, undefined if the location is closed all day. */
export function getOpening(
  {
    organization,
    roleType,
  }: { organization: Pick<Organization, 'schedule' | 'timezoneId'>; roleType?: RoleType },
  now: number,
): { hours?: ScheduleHours; isOpened: boolean } {
  const dateObject = getDateTimeObjectInTimezone({ date: now, timezoneId: organization.timezoneId });
  const day = { dateObject, organization, roleType };
  if (isSchedulePublicDateDisabled(day)) return { isOpened: false };
  return {
    hours: getScheduleHoursByRoleType({ ...day, schedule: organization.schedule }),
    isOpened: isIntervalNow(getOrganizationScheduleDateFrom(day), getOrganizationScheduleDateTo(day), now),
  };
}

export function getWeekHours({ intl, part }: { intl: AppIntl; part?: SchedulePart }) {
  const items = getValidItems(part);
  const days: Weekday[] = isWeekStartsFromSunday(intl.locale)
    ? ['sunday', ...mondayToSaturday]
    : [...mondayToSaturday, 'sunday'];
  return days.map((day, weekday) => {
    const hours = items.find((item) => item.days[day])?.hours;
    return {
      label: getWeekDayFormattedLong({ intl, weekday }),
      value: hours
        ? formatScheduleInterval({ hours, intl })
        : intl.formatMessage({ id: 'Fv1ZSz', defaultMessage: 'Closed' }),
    };
  });
}

const mondayToSaturday: Weekday[] = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'];

export function getClosedDaysText({
  closedDays,
  intl,
}: {
  closedDays?: SchedulePart['closedDays'];
  intl: AppIntl;
}): string {
  const days = [...(closedDays ?? [])]
    .sort()
    // 2000 has a 29 February.
    .map((day) => intl.formatDate(`2000-${day}`, { month: 'long', day: 'numeric', timeZone: 'UTC' }))
    .filter((day) => day !== '');
  return intl.formatList(days, { type: 'conjunction', style: 'long' });
}
