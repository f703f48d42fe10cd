import { useIntl } from '#/components/intl';
import { Button3Lines } from '#/components/list-buttons';
import { FlatListWindowScroller } from '#/components/lists';
import { PageBodyNoData } from '#/components/page-bodies';
import { PageBodyQuery } from '#/components/page-query';
import { BUTTON_3_LINES_HEIGHT } from '#/components/row-heights';
import { formatDateTimeRange, getDateTimeConfig } from '#/rules/date-texts';
import { getUserFullNameOrDeleted } from '#/rules/names';
import { fillPath } from '#/rules/paths';
import { joinTexts } from '#/rules/punctuation';
import type { Booking } from '#/rules/records/bookings';
import type { ResourceType } from '#/rules/records/resources';
import { displaySeatsLabel } from '#/rules/resources';
import { compareTexts, compareTitles } from '#/rules/text-order';
import { useOrganization } from '#/shell/location-loader';

import type { useBookings } from './queries';

export function DayBookings({
  query,
  types,
}: {
  query: ReturnType<typeof useBookings>;
  types: ResourceType[];
}) {
  const intl = useIntl();
  if (!query.data) {
    return (
      <PageBodyQuery query={query} errorText={{ id: 'JqowZQ', defaultMessage: "Couldn't show bookings." }} />
    );
  }
  const bookings = sortBookings(
    query.bookings.filter(({ resource }) => resource && types.includes(resource.type)),
  );
  if (bookings.length === 0) {
    return <PageBodyNoData text={intl.formatMessage({ id: 'ijeUgr', defaultMessage: 'No bookings' })} />;
  }
  return (
    <FlatListWindowScroller
      items={bookings}
      keyExtractor={({ id }) => id}
      renderRow={({ item }) => <BookingRow booking={item} />}
      rowHeight={BUTTON_3_LINES_HEIGHT}
    />
  );
}

function BookingRow({ booking }: { booking: Booking }) {
  const intl = useIntl();
  const organization = useOrganization();
  const { endDate, id, quantity, resource, startDate, userOwner } = booking;
  const seats = displaySeatsLabel({ intl, seats: quantity ?? 1, type: resource?.type });
  return (
    <Button3Lines
      line1Text={joinTexts(intl, [resource?.title, seats])}
      line2Text={formatDateTimeRange(
        intl,
        startDate,
        endDate,
        getDateTimeConfig(resource?.organization?.timezoneId),
      )}
      line3Text={userOwner ? getUserFullNameOrDeleted({ intl, user: userOwner }) : undefined}
      href={fillPath('/suite/organizations/:organizationId/bookings/:bookingId', {
        organizationId: organization.id,
        bookingId: id,
      })}
    />
  );
}

function sortBookings(bookings: Booking[]): Booking[] {
  return [...bookings].sort(
    (a, b) =>
      compareTexts(a.startDate, b.startDate) ||
      compareTexts(a.endDate, b.endDate) ||
      compareTitles(a.resource, b.resource) ||
      compareTexts(a.createDate ?? '', b.createDate ?? ''),
  );
}
