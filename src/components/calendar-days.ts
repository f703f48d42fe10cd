import { getDateObject, getWeekStart, type DateObject } from '#/rules/dates';

export type CalendarMonth = Pick<DateObject, 'year' | 'month'>;

export type CalendarDay = {
  date: DateObject;
  isCurrentMonth: boolean;
};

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

export function moveMonth({ year, month }: CalendarMonth, months: number): DateObject {
  return toDay(toDate({ year, month: month + months, day: 1 }));
}

export function moveDay({ year, month, day }: DateObject, days: number): DateObject {
  return toDay(toDate({ year, month, day: day + days }));
}

export function compareDays(a: DateObject, b: DateObject): number {
  return toDate(a).getTime() - toDate(b).getTime();
}

function toDate({ year, month, day }: DateObject): Date {
  const date = new Date(0);
  date.setUTCFullYear(year, month, day);
  return date;
}

function toDay(date: Date): DateObject {
  return getDateObject(date.getUTCFullYear(), date.getUTCMonth(), date.getUTCDate());
}
