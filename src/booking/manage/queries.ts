import { removePurchaseMark } from '#/checkout/public';
import { fillPath } from '#/rules/paths';
import type { Booking, BookingAttendee, NewBookingPrice, BookingRefund } from '#/rules/records/bookings';
import type { Resource } from '#/rules/records/resources';
import { useEditRecords } from '#/shell/cached-records';
import { useRefetchMoved } from '#/shell/families';
import { useNetworkFetchers } from '#/shell/fetchers';
import { useRecord } from '#/shell/records';
import { extendQuery, useQuery } from '#/shell/request-cache';

export function useBooking(bookingId: string) {
  return useRecord<Booking>({
    path: getBookingPath(bookingId),
    name: 'booking',
    id: bookingId,
  });
}

export function useBookedResource(resourceId: string | undefined) {
  const query = useQuery<{ resource?: Resource | null }>(
    resourceId && fillPath('/resources/v1.0/:resourceId', { resourceId }),
  );
  return extendQuery(query, { resource: query.data?.resource ?? undefined });
}

export function useBookingPrice(
  bookingId: string | undefined,
  changes: { endDate: string; quantity: number; startDate: string },
) {
  const path = bookingId && fillPath('/room_bookings/v1.0/:bookingId/price', { bookingId }, changes);
  return useQuery<{ price?: NewBookingPrice | null }>(path).data?.price ?? undefined;
}

export function useBookingChanges(booking: Booking) {
  const { id } = booking;
  const { changeInOwnAnswer, changeRecord } = useEditRecords();
  const { fetchNetworkDelete, fetchNetworkGet, fetchNetworkPut } = useNetworkFetchers();
  const refetchMoved = useRefetchMoved();
  const show = (edit: (booking: Booking) => Booking) => {
    changeInOwnAnswer<Booking>(getBookingPath(id), 'booking', edit);
    changeRecord<Booking>('/room_bookings/v1.3?', 'bookings', id, edit);
  };

  return {
    /**
     * The platform needs the whole booking, not only the changes. It is read anew: the member would pay again for
     * hours that were given back elsewhere.
     */
    async save(getChanges: (bookingNow: Booking) => object) {
      const { booking: bookingOld } = await fetchNetworkGet<{ booking: Booking }>(getBookingPath(id));
      const { booking: bookingUpdated } = await fetchNetworkPut<{ booking: Booking }>(
        fillPath('/room_bookings/v1.3/:id', { id }),
        { booking: { ...bookingOld, ...getChanges(bookingOld) } },
      );
      refetchMoved(['bookings', 'money']);
      show(() => bookingUpdated);
      return { bookingOld, bookingUpdated };
    },
    async cancel(): Promise<BookingRefund | undefined> {
      const path = fillPath('/room_bookings/v1.1/:id', { id });
      const answer = await fetchNetworkDelete<{ refund?: BookingRefund } | undefined>(path);
      refetchMoved(['bookings', 'money']);
      show((canceled) => ({ ...canceled, deleteDate: new Date().toISOString() }));
      removePurchaseMark(booking.transaction?.money?.payment?.url);
      return answer?.refund;
    },
    async removeAttendee(attendeeId: string) {
      const path = fillPath('/room_bookings/v1.0/attendees/:attendeeId', { attendeeId });
      await fetchNetworkDelete(path, { attendeeId });
      const isOther = (attendee: BookingAttendee) => attendee.id !== attendeeId;
      show((record) => ({ ...record, attendees: record.attendees?.filter(isOther) }));
    },
  };
}

function getBookingPath(id: string): string {
  return fillPath('/room_bookings/v1.2/:id', { id });
}
