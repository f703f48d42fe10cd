import { getDateObject, getWeekStart, type DateObject } from '#/rules/dates';

export type CalendarMonth = Pick<DateObject, 'year' | 'month'>;

/** One cell of a month's calendar. */
export type CalendarDay = {
  date: DateObject;
  /** False for days of the neighbouring months, which fill the first and last week. */
  isCurrentMonth: boolean;
};

/** A month in whole weeks, from the locale's first weekday on. */
export function getCalendarDays({
  date: { year, month },
  locale,
}: {
  date: CalendarMonth;
  locale: string;
}): CalendarDay[] {
  const first = toDate({ year, month, day: 1 });
  const last = toDate({ year, month: month + 1, day: 0 });
  const lead = (7 + first.getUTCDay() - getWeekStart(locale)) % 7;
  const count = Math.ceil((lead + last.getUTCDate()) / 7) * 7;
  return Array.from({ length: count }, (_, index) => {
    const date = toDate({ year, month, day: 1 - lead + index });
    return { date: toDay(date), isCurrentMonth: first <= date && date <= last };
  });
}

/** The first day of the month that is `months` away. */
export function moveMonth({ year, month }: CalendarMonth, months: number): DateObject {
  return toDay(toDate({ year, month: month + months, day: 1 }));
}

/** The day `days` later. */
export function moveDay({ year, month, day }: DateObject, days: number): DateObject {
  return toDay(toDate({ year, month, day: day + days }));
}

/** Below 0 if `a` is before `b`, 0 if they are the same day. */
export function compareDays(a: DateObject, b: DateObject): number {
  return toDate(a).getTime() - toDate(b).getTime();
}

/** Days and months beyond the end of a month or year roll over. */
function toDate({ year, month, day }: DateObject): Date {
  const date = new Date(0);
  date.setUTCFullYear(year, month, day);
  return date;
}

function toDay(date: Date): DateObject {
  return getDateObject(date.getUTCFullYear(), date.getUTCMonth(), date.getUTCDate());
}
