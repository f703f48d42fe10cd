import { expect, test } from 'vitest';

import { compareDays, getCalendarDays, moveDay, moveMonth } from './calendar-days';

test.each([
  { year: 2026, month: 1, locale: 'en', weeks: 4, first: '2026-1-1', last: '2026-1-28' },
  { year: 2026, month: 1, locale: 'de', weeks: 5, first: '2026-0-26', last: '2026-2-1' },
  { year: 2024, month: 5, locale: 'en', weeks: 6, first: '2024-4-26', last: '2024-6-6' },
  { year: 2024, month: 5, locale: 'ar', weeks: 5, first: '2024-4-27', last: '2024-5-30' },
  // A link may name a month beyond the year's end.
  { year: 2024, month: 12, locale: 'en-GB', weeks: 5, first: '2024-11-30', last: '2025-1-2' },
])('$year-$month in "$locale" has $weeks weeks', ({ year, month, locale, weeks, first, last }) => {
  const days = getCalendarDays({ date: { year, month }, locale });
  const texts = days.map(({ date }) => `${date.year}-${date.month}-${date.day}`);
  expect([texts.length, texts[0], texts.at(-1)]).toEqual([7 * weeks, first, last]);
  const ownDays = days.filter(({ isCurrentMonth }) => isCurrentMonth);
  expect(ownDays.map(({ date }) => date.day)).toEqual(ownDays.map((_, index) => index + 1));
  expect(new Set(ownDays.map(({ date }) => date.month)).size).toBe(1);
});

test('days and months roll over at the end of a year', () => {
  expect(moveDay({ year: 2024, month: 11, day: 31 }, 1)).toEqual({ year: 2025, month: 0, day: 1 });
  expect(moveMonth({ year: 2024, month: 11 }, 1)).toEqual({ year: 2025, month: 0, day: 1 });
  expect(moveMonth({ year: 2025, month: 0 }, -1)).toEqual({ year: 2024, month: 11, day: 1 });
});

test('a day beyond the end of a month equals the day that it rolls over to', () => {
  const newYear = { year: 2025, month: 0, day: 1 };
  expect(compareDays({ year: 2024, month: 11, day: 31 }, newYear)).toBeLessThan(0);
  expect(compareDays({ year: 2024, month: 11, day: 32 }, newYear)).toBe(0);
});
