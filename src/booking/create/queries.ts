import { fillPath } from '#/rules/paths';
import { sortPlans } from '#/rules/plans';
import type { Booking } from '#/rules/records/bookings';
import type { Plan } from '#/rules/records/plans';
import { useRefetchFamilies } from '#/shell/cache-resets';
import { useNetworkFetchers } from '#/shell/fetchers';
import type { ListAnswer } from '#/shell/pages';
import { extendQuery, useQuery } from '#/shell/request-cache';

/** A booking that was made, and the page on which it is still to be paid. */
export type BookingMade = { booking: Booking; paymentUrl?: string | null };

type Reservation = { resourceRef: string; startDate: string; endDate: string; userRefOwner: string };

/** Booking something, and finding out how that went. */
export function useBookingPurchase() {
  const { fetchNetworkGet, fetchNetworkPost } = useNetworkFetchers();
  const refetchFamilies = useRefetchFamilies();
  return {
    async book(body: { booking: Reservation & Record<string, unknown> } & Record<string, unknown>) {
      const answer = await fetchNetworkPost<Partial<BookingMade> | undefined>('/room_bookings/v1.3', body);
      if (!answer?.booking) throw new Error('The answer holds no booking.');
      return { ...answer, booking: answer.booking };
    },
    /** The member's bookings like this one. */
    async listBooked({ resourceRef, startDate, endDate, userRefOwner }: Reservation) {
      const { bookings } = await fetchNetworkGet<ListAnswer<'bookings', Booking>>(
        fillPath(
          '/room_bookings/v1.3',
          {},
          { 'startDate[gte]': startDate, 'endDate[lte]': endDate, resourceRef },
        ),
      );
      const isSameTime = (a: string, b: string) => Date.parse(a) === Date.parse(b);
      return (bookings ?? [])
        .filter(
          (other) =>
            !other.deleteDate &&
            other.userRefOwner === userRefOwner &&
            isSameTime(other.startDate, startDate) &&
            isSameTime(other.endDate, endDate),
        )
        .map((booking) => ({
          id: booking.id,
          made: { booking, paymentUrl: booking.transaction?.money?.payment?.url },
        }));
    },
    async isPaid({ booking: { id } }: BookingMade): Promise<boolean> {
      const { booking } = await fetchNetworkGet<{ booking?: Booking }>(
        fillPath('/room_bookings/v1.2/:id', { id }),
      );
      return booking?.transaction?.money?.status === 'APPROVED';
    },
    /** Calendars and lists in view show what is booked now. */
    refetchBookings: () => refetchFamilies(['/room_bookings/']),
  };
}

/** The plans that rent a resource, or one of its places: the shortest period first, then the cheapest. */
export function useResourcePlans({ resourceId, isEntire }: { resourceId: string; isEntire: boolean }) {
  const query = useQuery<ListAnswer<'plans', Plan>>(
    fillPath('/plans/v1', {}, { resourceRef: resourceId, entire: isEntire }),
  );
  return extendQuery(query, { plans: sortPlans(query.data?.plans ?? []) });
}
