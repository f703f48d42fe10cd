import { useEffect, useEffectEvent } from 'react';

import { moveDay } from '#/components/calendar-days';
import { useNavigation, useRoute } from '#/components/navigation';
import {
  getDateObjectFromInTimezone,
  getDateObjectFromQuerystring,
  getDateQuerystring,
  getDateStartInTimezone,
  isDateQuerystringValid,
  type DateObject,
} from '#/rules/dates';
import { useNow } from '#/shell/clock';
import { useOrganization } from '#/shell/location-loader';

/**
 * The day that the route names, or today at the location. Choosing another one rewrites the route, so that a link
 * carries it.
 */
export function useRouteDay({
  isRepaired = false,
}: {
  /** Writes today into a route whose date is none. */
  isRepaired?: boolean;
} = {}) {
  const navigation = useNavigation();
  const { date } = useRoute<{ date?: unknown }>().params;
  const { timezoneId } = useOrganization();
  const today = getDateObjectFromInTimezone({ date: useNow(), timezoneId });
  const setDay = (day: DateObject) => navigation.setParams({ date: getDateQuerystring(day) });

  const repair = useEffectEvent(() => {
    if (isRepaired && date !== undefined && !isDateQuerystringValid(date)) setDay(today);
  });
  useEffect(() => {
    // As the app starts, a browser's address does not follow the route yet.
    const frame = requestAnimationFrame(() => repair());
    return () => cancelAnimationFrame(frame);
  }, []);

  // "2024-02-31" is a day in March.
  const day = isDateQuerystringValid(date) ? moveDay(getDateObjectFromQuerystring(date), 0) : today;
  const [start, startOfToday] = [day, today].map((dateObject) =>
    getDateStartInTimezone({ dateObject, timezoneId }),
  );
  return { day, isPast: start! < startOfToday!, today, setDay };
}
