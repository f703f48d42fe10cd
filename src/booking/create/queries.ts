import { isBeingPaid } from '#/booking/queries';
import { fillPath } from '#/rules/paths';
import { sortPlans } from '#/rules/plans';
import type { Booking } from '#/rules/records/bookings';
import type { Plan } from '#/rules/records/plans';
import { PAYMENT_TIMEOUT, useNetworkFetchers } from '#/shell/fetchers';
import type { ListAnswer } from '#/shell/pages';
import { extendQuery, useQuery } from '#/shell/request-cache';

/** `paymentUrl` is the path of the gateway's page. It is missing if nothing is left to pay. */
export type BookingMade = { booking: Booking; paymentUrl?: string | null };

export function useBookingPurchase() {
  const { fetchNetworkGet, fetchNetworkPost } = useNetworkFetchers();
  return {
    book: (body: object) => fetchNetworkPost<BookingMade>('/room_bookings/v1.3', body, PAYMENT_TIMEOUT),
    async isPaid({ booking: { id } }: BookingMade): Promise<boolean> {
      const { booking } = await fetchNetworkGet<{ booking?: Booking }>(
        fillPath('/room_bookings/v1.2/:id', { id }),
      );
      if (!booking) return false;
      const { deleteDate, transaction } = booking;
      // A booking made for a colleague comes without `transaction`.
      return transaction ? transaction.money?.status === 'APPROVED' : !deleteDate && !isBeingPaid(booking);
    },
  };
}

export function useResourcePlans({ resourceId, isEntire }: { resourceId: string; isEntire: boolean }) {
  const query = useQuery<ListAnswer<'plans', Plan>>(
    fillPath('/plans/v1', {}, { resourceRef: resourceId, entire: isEntire }),
  );
  return extendQuery(query, { plans: sortPlans(query.data?.plans ?? []) });
}
