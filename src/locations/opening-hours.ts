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

/** Whether a location is open to a member with this role, and its hours today: none when it stays closed. */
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

/** The days of a week as the interface language orders them, with their hours. */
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

/** "January 1 and December 25"; empty without any. */
export function getClosedDaysText({
  closedDays,
  intl,
}: {
  closedDays?: SchedulePart['closedDays'];
  intl: AppIntl;
}): string {
  const days = [...(closedDays ?? [])]
    .sort()
    // A leap year has every day.
    .map((day) => intl.formatDate(`2000-${day}`, { month: 'long', day: 'numeric', timeZone: 'UTC' }))
    .filter((day) => day !== '');
  return intl.formatList(days, { type: 'conjunction', style: 'long' });
}
