import { fillPath } from '#/rules/paths';
import type { Booking, BookingPriceChanged, BookingRefund } from '#/rules/records/bookings';
import type { Resource } from '#/rules/records/resources';
import { useRefetchFamilies } from '#/shell/cache-resets';
import { useEditRecords } from '#/shell/cached-records';
import { useNetworkFetchers } from '#/shell/fetchers';
import { useRecord } from '#/shell/records';
import { extendQuery, useQuery } from '#/shell/request-cache';

type BookingAnswer = { booking?: Booking | null };

export function useBooking({ bookingId, organizationId }: { bookingId: string; organizationId: string }) {
  return useRecord<Booking>({
    path: getBookingPath(bookingId),
    name: 'booking',
    id: bookingId,
    locationId: organizationId,
  });
}

/** What is booked. */
export function useBookedResource(resourceId: string | undefined) {
  const query = useQuery<{ resource?: Resource | null }>(
    resourceId && fillPath('/resources/v1.0/:resourceId', { resourceId }),
  );
  return extendQuery(query, { resource: query.data?.resource ?? undefined });
}

/** What a booking would cost with other times or another quantity. Nothing is asked without the booking. */
export function useBookingPrice(
  bookingId: string | undefined,
  changes: { endDate: string; quantity: number; startDate: string },
) {
  const path = bookingId && fillPath('/room_bookings/v1.0/:bookingId/price', { bookingId }, changes);
  return useQuery<{ price?: BookingPriceChanged | null }>(path).data?.price ?? undefined;
}

/** What a member can change of a booking; the people are named by their users' ids. */
export type BookingChanges = Pick<Booking, 'endDate' | 'memo' | 'quantity' | 'startDate' | 'title'> & {
  attendees: string[];
};

/** Changes of a booking. They show at once wherever it is cached. */
export function useBookingChanges({ id }: Pick<Booking, 'id'>) {
  const { changeRecord, editAnswer } = useEditRecords();
  const { fetchNetworkDelete, fetchNetworkGet, fetchNetworkPut } = useNetworkFetchers();
  const refetchFamilies = useRefetchFamilies();
  /** What has no answer may be done all the same. */
  const refetchAfter = (error: unknown) => {
    refetchFamilies(['/room_bookings/']);
    throw error;
  };
  const show = (edit: (booking: Booking) => Booking) => {
    editAnswer<BookingAnswer>(getBookingPath(id), (answer) =>
      answer.booking ? { ...answer, booking: edit(answer.booking) } : answer,
    );
    changeRecord<Booking>('/room_bookings/v1.3?', 'bookings', id, edit);
  };

  return {
    /** The platform takes and gives the whole record. */
    async save(booking: Booking, { attendees, ...changes }: BookingChanges): Promise<Booking> {
      const answer = await fetchNetworkPut<BookingAnswer | undefined>(
        fillPath('/room_bookings/v1.3/:id', { id }),
        {
          booking: {
            ...booking,
            ...changes,
            attendees: attendees.map((userId) => ({ user: { id: userId } })),
          },
        },
      ).catch(refetchAfter);
      // An answer without it does not tell whether anything was changed.
      const changed =
        answer?.booking ?? (await fetchNetworkGet<BookingAnswer | undefined>(getBookingPath(id)))?.booking;
      if (!changed) throw new Error('The answer holds no booking.');
      show(() => changed);
      return changed;
    },
    async cancel(): Promise<BookingRefund | undefined> {
      const path = fillPath('/room_bookings/v1.1/:id', { id });
      const answer = await fetchNetworkDelete<{ refund?: BookingRefund } | undefined>(path).catch(
        refetchAfter,
      );
      show((booking) => ({ ...booking, deleteDate: new Date().toISOString() }));
      return answer?.refund;
    },
    async removeAttendee(attendeeId: string) {
      const path = fillPath('/room_bookings/v1.0/attendees/:attendeeId', { attendeeId });
      await fetchNetworkDelete(path, { attendeeId }).catch(refetchAfter);
      show((booking) => ({
        ...booking,
        attendees: booking.attendees?.filter((attendee) => attendee.id !== attendeeId),
      }));
    },
  };
}

function getBookingPath(id: string): string {
  return fillPath('/room_bookings/v1.2/:id', { id });
}
