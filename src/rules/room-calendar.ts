import humanizeDuration from 'humanize-duration';

import {
  getBookingMinDurationMsec,
  getBookingPeriod,
  is24HoursInMinutes,
  isResourceBookingDateLimitExceed,
} from './availability.ts';
import { getHumanizeTimeConfig } from './date-texts.ts';
import {
  getDateFromDateObject,
  getDateQuerystring,
  isIntervalInInterval,
  MINUTE,
  type DateObject,
} from './dates.ts';
import { enumValue } from './enum-text.ts';
import type { AppIntl, Message } from './intl.ts';
import { getUserFullNameOrDeleted } from './names.ts';
import type { Booking } from './records/bookings.ts';
import type { Organization } from './records/locations.ts';
import type { Membership } from './records/memberships.ts';
import type { Resource } from './records/resources.ts';
import type { RoleType } from './records/roles.ts';
import { getResourceIsAssignedNotToMe } from './resources.ts';
import {
  getResourceScheduleDateFrom,
  getResourceScheduleDateTo,
  isSchedulePublicDateDisabled,
  toMinutes,
  type ScheduleHours,
} from './schedules.ts';

/** One column of a room calendar: a room on a day. */
export type CalendarAxisXItem = {
  dateObject: DateObject;
  room: Resource;
  scheduleFromMsec: number;
  scheduleUntilMsec: number;
  bookings: Booking[];
  isDayDisabled: boolean;
};

export function getCalendarAxisXItem({
  bookings,
  dateObject,
  membership,
  membershipRoleType: roleType,
  nowTimestamp,
  organization,
  room,
}: {
  /** Only the room's. */
  bookings: Booking[];
  dateObject: DateObject;
  membership?: Membership | null;
  membershipRoleType?: RoleType | null;
  nowTimestamp: number;
  organization: Organization;
  room: Resource;
}): CalendarAxisXItem {
  const { timezoneId } = organization;
  const day = { dateObject, organization, resource: room, roleType };
  return {
    dateObject,
    room,
    scheduleFromMsec: getResourceScheduleDateFrom(day).getTime(),
    scheduleUntilMsec: getResourceScheduleDateTo(day).getTime(),
    bookings,
    isDayDisabled:
      isSchedulePublicDateDisabled(day) ||
      getResourceIsAssignedNotToMe({ dateObject, membership, resource: room, timezoneId }) ||
      isResourceBookingDateLimitExceed({
        dateQuerystring: getDateQuerystring(dateObject),
        nowTimestamp,
        period: getBookingPeriod({ organization, type: 'room' }),
        timezoneId,
      }),
  };
}

/** In minutes from midnight, on the location's clocks. */
export type CalendarSpan = { from: number; until: number };

export function getCalendarSpan(hours: ScheduleHours[]): CalendarSpan {
  const from = Math.min(...hours.map((item) => toMinutes(item.from)));
  const until = Math.max(...hours.map((item) => toMinutes(item.to)));
  return from < until ? { from, until } : { from: 0, until: 24 * 60 };
}

type CalendarSlot = { start: number; end: number; isDisabled: boolean };

export function getCalendarSlots(
  { bookings, dateObject, isDayDisabled, room, scheduleFromMsec, scheduleUntilMsec }: CalendarAxisXItem,
  { from, until }: CalendarSpan,
  timezoneId?: string,
): CalendarSlot[] {
  const { bookingStepMinutes: step, preparationMinutes } = room;
  if (!(step >= 1)) return [];
  const preparation = convertFromPreparationToMin(preparationMinutes) * MINUTE;
  const taken = bookings.map(({ startDate, endDate }) => ({
    start: Date.parse(startDate) - preparation,
    end: Date.parse(endDate) + preparation,
  }));
  return Array.from({ length: Math.trunc((until - from) / step) }, (_, index) => {
    const date = { ...dateObject, hour: 0, minute: from + index * step };
    const start = getDateFromDateObject({ date, timezoneId }).getTime();
    const end = start + step * MINUTE;
    const isDisabled =
      isDayDisabled ||
      !isIntervalInInterval(scheduleFromMsec, scheduleUntilMsec, start, end) ||
      taken.some((span) => isIntervalInInterval(span.start, span.end, start, end));
    return { start, end, isDisabled };
  });
}

export type CalendarPress = { alert: Message } | { initialTimeFromMsec: number; initialTimeToMsec: number };

export function getCalendarPress({
  item,
  dateSelectedMsec,
  nowTimestamp,
}: {
  item: CalendarAxisXItem;
  dateSelectedMsec: number;
  nowTimestamp: number;
}): CalendarPress {
  const { room, scheduleFromMsec, scheduleUntilMsec } = item;
  const duration = getBookingMinDurationMsec({ ...room, scheduleFromMsec, scheduleUntilMsec });
  const { from, until } = getIntervalFree(item, dateSelectedMsec);
  const isTaken = item.bookings.some(
    ({ endDate, startDate }) =>
      Date.parse(startDate) <= dateSelectedMsec && dateSelectedMsec < Date.parse(endDate),
  );
  if (isTaken) return { alert: isBooked };

  if (is24HoursInMinutes(room.minimumTime)) {
    if (scheduleUntilMsec <= nowTimestamp) return { alert: pastText };
    if (until - from < duration) return { alert: isBooked };
    return { initialTimeFromMsec: scheduleFromMsec, initialTimeToMsec: scheduleUntilMsec };
  }

  // The room is prepared between two bookings, not at opening or closing.
  const preparation = convertFromPreparationToMin(room.preparationMinutes) * MINUTE;
  const earliestStart = from === scheduleFromMsec ? from : from + preparation;
  const latestEnd = until === scheduleUntilMsec ? until : until - preparation;
  if (latestEnd < nowTimestamp) return { alert: pastText };
  if (latestEnd - earliestStart < duration) return { alert: isTooShort };

  const start = getRoomBookingStartDateNotPastMsec({
    bookingInitialDurationMsec: duration,
    bookingStepMinutes: room.bookingStepMinutes,
    dateSelectedMsec,
    nowTimestamp,
  });
  const initialTimeFromMsec = Math.max(earliestStart, Math.min(start, latestEnd - duration));
  return { initialTimeFromMsec, initialTimeToMsec: initialTimeFromMsec + duration };
}

const pastText: Message = {
  id: 'suite-alerts-errors-booking-past-date',
  defaultMessage: 'Unable to book in the past.',
};
const isBooked: Message = {
  id: 'cVTrcL',
  defaultMessage: 'This room is already booked on the selected date.',
};
const isTooShort: Message = {
  id: 'suite-alerts-errors-booking-property-min-time-invalid',
  defaultMessage: 'Selected time period is less than the minimum allowed.',
};

function getIntervalFree(
  { bookings, scheduleFromMsec, scheduleUntilMsec }: CalendarAxisXItem,
  instant: number,
): { from: number; until: number } {
  const ends = bookings.map(({ endDate }) => Date.parse(endDate)).filter((end) => end <= instant);
  const starts = bookings.map(({ startDate }) => Date.parse(startDate)).filter((start) => start > instant);
  return { from: Math.max(scheduleFromMsec, ...ends), until: Math.min(scheduleUntilMsec, ...starts) };
}

/** The selected start. If the booking would be over by now, it is moved to end at the next step from now. */
export function getRoomBookingStartDateNotPastMsec({
  bookingInitialDurationMsec,
  bookingStepMinutes,
  dateSelectedMsec,
  nowTimestamp,
}: {
  bookingInitialDurationMsec: number;
  bookingStepMinutes: number;
  dateSelectedMsec: number;
  nowTimestamp: number;
}): number {
  if (dateSelectedMsec + bookingInitialDurationMsec >= nowTimestamp) return dateSelectedMsec;
  const step = bookingStepMinutes * MINUTE;
  const sinceLastStep = (nowTimestamp - dateSelectedMsec) % step;
  return nowTimestamp - sinceLastStep + step - bookingInitialDurationMsec;
}

export function getRoomBookingText({
  booking: { attendees, userOwner },
  intl,
  userRef,
}: {
  booking: Pick<Booking, 'attendees' | 'userOwner'>;
  intl: AppIntl;
  userRef: string | undefined;
}): string | undefined {
  const people = [userOwner, ...(attendees ?? []).map(({ user }) => user)];
  if (userRef && people.some((user) => user?.id === userRef)) {
    return intl.formatMessage({ id: '140YWB', defaultMessage: 'My booking' });
  }
  return userOwner ? getUserFullNameOrDeleted({ intl, user: userOwner }) : undefined;
}

const preparations = {
  PROPERTY_PREPARATION_MINUTES_ZERO_MINUTES: 0,
  ROOM_PREPARATION_MINUTES_FIVE_MINUTES: 5,
  ROOM_PREPARATION_MINUTES_TEN_MINUTES: 10,
  PROPERTY_PREPARATION_MINUTES_FIFTEEN_MINUTES: 15,
  PROPERTY_PREPARATION_MINUTES_THIRTY_MINUTES: 30,
  PROPERTY_PREPARATION_MINUTES_SIXTY_MINUTES: 60,
};

const findPreparation = enumValue('convertFromPreparationToMin', preparations);
const findPreparationOfLabel = enumValue('getRoomPreparationTimeIntervalLabel', preparations);

export function convertFromPreparationToMin(value: Resource['preparationMinutes']): number {
  return findPreparation(value) ?? 0;
}

export function getRoomPreparationTimeIntervalLabel(
  intl: AppIntl,
  value: Resource['preparationMinutes'],
): string | undefined {
  const minutes = findPreparationOfLabel(value);
  if (minutes === 0) return intl.formatMessage({ id: '450Fty', defaultMessage: 'None' });
  return minutes ? humanizeDuration(minutes * MINUTE, getHumanizeTimeConfig(intl.locale)) : undefined;
}
