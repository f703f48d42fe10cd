import type { Demo } from '../demo/server.ts';

/** On this day the location in London is always open. */
export function getNextTuesday(): Date {
  const days = Array.from({ length: 7 }, (_, index) => new Date(Date.now() + (index + 1) * 86_400_000));
  return days.find((date) => formatInLondon(date, { weekday: 'long' }) === 'Tuesday')!;
}

export function formatInLondon(date: Date, options: Intl.DateTimeFormatOptions): string {
  return date.toLocaleString('en', { timeZone: 'Europe/London', ...options });
}

/** A day in links: "2026-12-29" */
export function getDayParameter(date: Date): string {
  return date.toLocaleDateString('sv', { timeZone: 'Europe/London' });
}

/** Start and quantity of the last price request. */
export function readQuote(demo: Demo): (string | null)[] {
  const path = demo.requests().findLast((request) => request.path.includes('/payment_methods?'))?.path ?? '';
  const query = new URLSearchParams(path.split('?')[1]);
  const start = new Date(query.get('startDate') ?? 0);
  return [start.toLocaleString('sv', { timeZone: 'Europe/London' }).slice(0, 16), query.get('quantity')];
}
