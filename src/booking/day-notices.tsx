import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { SectionLoadError } from '#/components/page-bodies';
import type { QueryState } from '#/components/page-query';
import { isLocationAlreadyClosed } from '#/rules/schedules';
import { useNow } from '#/shell/clock';
import { useOrganization, useRoleType } from '#/shell/location-loader';

import { useRouteDay } from './route-day';

type BookingsState = QueryState & { data: unknown };

export function DayNotices({ bookings }: { bookings: BookingsState }) {
  const intl = useIntl();
  const { day } = useRouteDay();
  const now = useNow();
  const place = { dateObject: day, organization: useOrganization(), roleType: useRoleType() };
  return (
    <>
      {isLocationAlreadyClosed(place, now) ? (
        <SectionGroup
          hideMarginBottom
          isPaddingLeftAndroid={false}
          footerWarning={intl.formatMessage({
            id: 'J8UtFV',
            defaultMessage: 'The location is already closed. Please try another day.',
          })}
        />
      ) : null}
      <BookingsFailed query={bookings} />
    </>
  );
}

/** Known bookings stay in view after a failed refetch. */
export function BookingsFailed({ query: { data, error, retry } }: { query: BookingsState }) {
  if (!error || data) return null;
  const text = { id: 'JqowZQ', defaultMessage: "Couldn't show bookings." };
  return <SectionLoadError error={error} text={text} onRetry={retry} />;
}
