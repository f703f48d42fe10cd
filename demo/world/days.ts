import {
  type DateObject,
  getDateFromDateObject,
  getDateObjectFromInTimezone,
} from '../../src/rules/dates.ts';

/** Times relative to the network's creation, so that its data is always current. */
export type Days = {
  now: Date;
  minutesAgo(minutes: number): string;
  daysAgo(count: number): string;
  /** Takes a local time such as "09:30", and returns ISO text. */
  at(daysFromToday: number, time: string, timeZone: string): string;
};

export function createDays(now: Date): Days {
  const todays = new Map<string, DateObject>();
  const minutesAgo = (minutes: number) => new Date(now.getTime() - minutes * 60_000).toISOString();
  return {
    now,
    minutesAgo,
    daysAgo: (count) => minutesAgo(count * 24 * 60),
    at: (daysFromToday, time, timezoneId) => {
      const today = todays.get(timezoneId) ?? getDateObjectFromInTimezone({ date: now, timezoneId });
      todays.set(timezoneId, today);
      const [hour, minute] = time.split(':').map(Number);
      const date = { ...today, day: today.day + daysFromToday, hour, minute };
      return getDateFromDateObject({ date, timezoneId }).toISOString();
    },
  };
}
