import { MAX_BOOKINGS_A_DAY, isBeingPaid } from '#/booking/queries';
import { MINUTE } from '#/rules/dates';
import { fillPath } from '#/rules/paths';
import { sortPlans } from '#/rules/plans';
import type { Booking } from '#/rules/records/bookings';
import type { Plan } from '#/rules/records/plans';
import { PAYMENT_TIMEOUT, useNetworkFetchers } from '#/shell/fetchers';
import type { ListAnswer } from '#/shell/pages';
import { extendQuery, useQuery } from '#/shell/request-cache';
import type { IsNew } from '#/shell/sending';

/** A new booking. If it is unpaid, `paymentUrl` is set: to "" if only the owner can open it. */
export type BookingMade = { booking: Booking; paymentUrl?: string | null };

type Reservation = {
  resourceRef: string;
  startDate: string;
  endDate: string;
  quantity?: number;
  userRefOwner: string;
};

/** Makes a booking, and looks up the outcome. */
export function useBookingPurchase() {
  const { fetchNetworkGet, fetchNetworkPost } = useNetworkFetchers();
  return {
    async book(body: { booking: Reservation & Record<string, unknown> } & Record<string, unknown>) {
      const answer = await fetchNetworkPost<Partial<BookingMade> | undefined>(
        '/room_bookings/v1.3',
        body,
        PAYMENT_TIMEOUT,
      );
      return answer?.booking && { ...answer, booking: answer.booking };
    },
    async findBooked(reservation: Reservation, isNew: IsNew): Promise<BookingMade | undefined> {
      const { resourceRef, startDate, endDate, userRefOwner } = reservation;
      // The default limit would cut off a busy resource.
      const limit = 7 * MAX_BOOKINGS_A_DAY;
      const query = { 'startDate[gte]': startDate, 'endDate[lte]': endDate, limit, resourceRef };
      const { bookings } = await fetchNetworkGet<ListAnswer<'bookings', Booking>>(
        fillPath('/room_bookings/v1.3', {}, query),
      );
      const booking = bookings?.find(
        (made) =>
          !made.deleteDate &&
          made.transaction?.money?.status !== 'FAILED' &&
          made.userRefOwner === userRefOwner &&
          isSameMinute(made.startDate, startDate) &&
          isSameMinute(made.endDate, endDate) &&
          isNew(made.createDate),
      );
      const { payment, status } = booking?.transaction?.money ?? {};
      const url = payment?.url ?? (booking && isBeingPaid(booking) ? '' : undefined);
      return booking && { booking, paymentUrl: status === 'PROCESSING' ? undefined : url };
    },
    async isPaid({ booking: { id } }: BookingMade): Promise<boolean> {
      const { booking } = await fetchNetworkGet<{ booking?: Booking }>(
        fillPath('/room_bookings/v1.2/:id', { id }),
      );
      if (!booking) return false;
      const { deleteDate, transaction } = booking;
      // A colleague's booking has no `transaction`.
      return transaction ? transaction.money?.status === 'APPROVED' : !deleteDate && !isBeingPaid(booking);
    },
  };
}

const isSameMinute = (a: string, b: string) => Math.abs(Date.parse(a) - Date.parse(b)) < MINUTE;

/** Plans for a resource or one of its places, sorted by period and price. */
export function useResourcePlans({ resourceId, isEntire }: { resourceId: string; isEntire: boolean }) {
  const query = useQuery<ListAnswer<'plans', Plan>>(
    fillPath('/plans/v1', {}, { resourceRef: resourceId, entire: isEntire }),
  );
  return extendQuery(query, { plans: sortPlans(query.data?.plans ?? []) });
}
