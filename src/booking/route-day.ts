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

export function useRouteDay({
  isRepaired = false,
}: {
  /** Replaces an invalid date in the route by today. */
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
    // At the start the browser's address doesn't follow the route yet.
    const frame = requestAnimationFrame(() => repair());
    return () => cancelAnimationFrame(frame);
  }, []);

  // Makes "2024-02-31" a day in March.
  const day = isDateQuerystringValid(date) ? moveDay(getDateObjectFromQuerystring(date), 0) : today;
  const [start, startOfToday] = [day, today].map((dateObject) =>
    getDateStartInTimezone({ dateObject, timezoneId }),
  );
  return { day, isPast: start! < startOfToday!, today, setDay };
}
