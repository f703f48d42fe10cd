/** Times around the moment at which the network was made, so that its diary never grows old. */
export type Days = {
  /** The moment itself. */
  now: Date;
  /** ISO text of so many minutes before now. */
  minutesAgo(minutes: number): string;
  daysAgo(count: number): string;
  /** ISO text of a wall-clock time ("09:30") on the day so many days from today, as people there count it. */
  at(daysFromToday: number, time: string, timeZone: string): string;
};

export function createDays(now: Date): Days {
  const clocks = new Map<string, Intl.DateTimeFormat>();
  const minutesAgo = (minutes: number) => new Date(now.getTime() - minutes * 60_000).toISOString();
  return {
    now,
    minutesAgo,
    daysAgo: (count) => minutesAgo(count * 24 * 60),
    at: (daysFromToday, time, timeZone) => {
      const clock = clocks.get(timeZone) ?? createClock(timeZone);
      clocks.set(timeZone, clock);
      const [hour = 0, minute = 0] = time.split(':').map(Number);
      const local = new Date(now.getTime() + offset(now, clock));
      const wanted = Date.UTC(
        local.getUTCFullYear(),
        local.getUTCMonth(),
        local.getUTCDate() + daysFromToday,
        hour,
        minute,
      );
      // The offset of the wanted day may differ from today's, so it is asked for near the wanted time.
      const guess = new Date(wanted - offset(new Date(wanted), clock));
      return new Date(wanted - offset(guess, clock)).toISOString();
    },
  };
}

/** Milliseconds by which a zone's clocks are ahead of UTC at a moment. */
function offset(date: Date, clock: Intl.DateTimeFormat): number {
  const parts = clock.formatToParts(date);
  const read = (type: string) => Number(parts.find((part) => part.type === type)?.value);
  const local = Date.UTC(
    read('year'),
    read('month') - 1,
    read('day'),
    read('hour'),
    read('minute'),
    read('second'),
  );
  return local - Math.floor(date.getTime() / 1000) * 1000;
}

// Slow to make, so each zone has one.
function createClock(timeZone: string): Intl.DateTimeFormat {
  return new Intl.DateTimeFormat('en-US', {
    timeZone,
    hourCycle: 'h23',
    year: 'numeric',
    month: 'numeric',
    day: 'numeric',
    hour: 'numeric',
    minute: 'numeric',
    second: 'numeric',
  });
}
