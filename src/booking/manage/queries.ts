import { getRefundBetween } from '#/rules/cancellations';
import { fillPath } from '#/rules/paths';
import type { Booking, BookingAttendee, NewBookingPrice, BookingRefund } from '#/rules/records/bookings';
import type { Resource } from '#/rules/records/resources';
import type { TransactionCredits, TransactionDayPasses } from '#/rules/records/transactions';
import { useEditRecords } from '#/shell/cached-records';
import { useNetworkFetchers } from '#/shell/fetchers';
import { useSWRMembershipTypeMemberInOrganization } from '#/shell/queries';
import { useRecord } from '#/shell/records';
import { extendQuery, useQuery, useRefetch } from '#/shell/request-cache';
import { getErrorWithFields } from '#/shell/requests';
import { isGone, useSendOnce } from '#/shell/sending';

type BookingAnswer = { booking?: Booking | null };

export function useBooking({ bookingId, organizationId }: { bookingId: string; organizationId: string }) {
  return useRecord<Booking>({
    path: getBookingPath(bookingId),
    name: 'booking',
    id: bookingId,
    locationId: organizationId,
  });
}

/** Refetches a booking and returns it. */
export function useRefetchBooking(bookingId: string) {
  const refetch = useRefetch();
  return async () => (await refetch<BookingAnswer>(getBookingPath(bookingId)))?.booking ?? undefined;
}

export function useBookedResource(resourceId: string | undefined) {
  const query = useQuery<{ resource?: Resource | null }>(
    resourceId && fillPath('/resources/v1.0/:resourceId', { resourceId }),
  );
  return extendQuery(query, { resource: query.data?.resource ?? undefined });
}

/** The price with other times or another quantity. Without a booking, no request. */
export function useBookingPrice(
  bookingId: string | undefined,
  changes: { endDate: string; quantity: number; startDate: string },
) {
  const path = bookingId && fillPath('/room_bookings/v1.0/:bookingId/price', { bookingId }, changes);
  return useQuery<{ price?: NewBookingPrice | null }>(path).data?.price ?? undefined;
}

export type BookingChanges = Partial<
  Pick<Booking, 'endDate' | 'memo' | 'quantity' | 'startDate' | 'title'> & { people: PeopleChange }
>;

/** User ids. */
type PeopleChange = { added: string[]; removed: string[] };

/** Saves changes of a booking, and updates it in the cache. */
export function useBookingChanges(booking: Booking) {
  const { id } = booking;
  const { changeInOwnAnswer, changeRecord } = useEditRecords();
  const { fetchNetworkDelete, fetchNetworkGet, fetchNetworkPut } = useNetworkFetchers();
  const { doOnce, sendOnce } = useSendOnce();
  const readRefund = useRefundOfRecords(booking);
  const read = async () => (await fetchNetworkGet<BookingAnswer>(getBookingPath(id)))?.booking;
  const show = (edit: (booking: Booking) => Booking) => {
    changeInOwnAnswer<Booking>(getBookingPath(id), 'booking', edit);
    changeRecord<Booking>('/room_bookings/v1.3?', 'bookings', id, edit);
  };

  return {
    /** Merges the changes into the current record, since the platform takes the whole one. */
    async save({ people, ...changes }: BookingChanges) {
      let bookingOld = booking;
      const path = fillPath('/room_bookings/v1.3/:id', { id });
      const apply = (record: Booking) => ({
        ...record,
        ...changes,
        attendees: getPeopleIds(record, people).map((userId) => ({ user: { id: userId } })),
      });
      const bookingUpdated = await sendOnce({
        what: [id, people, changes],
        prepare: read,
        async send(now) {
          if (!now) return now;
          // Rescheduled by somebody else since the form opened: fail, so the member sees it.
          if (changes.startDate && getTimesKey(now) !== getTimesKey(booking)) {
            throw getErrorWithFields({ status: 409, details: { exception: 'EXCEPTION_BOOKING_INVALID' } });
          }
          bookingOld = now;
          return (await fetchNetworkPut<BookingAnswer | undefined>(path, { booking: apply(now) }))?.booking;
        },
        async find() {
          const now = await read();
          return now && !now.deleteDate && describe(now) === describe(apply(now)) ? now : undefined;
        },
        moves: ['bookings', 'money'],
      });
      show(() => bookingUpdated);
      return { bookingOld, bookingUpdated };
    },
    async cancel(): Promise<BookingRefund | undefined> {
      const path = fillPath('/room_bookings/v1.1/:id', { id });
      const { refund } = await sendOnce<{ refund?: BookingRefund }>({
        what: ['cancel', id],
        async send() {
          const answer = await fetchNetworkDelete<{ refund?: BookingRefund } | null | undefined>(path);
          // No content is a success, too.
          return answer === undefined ? {} : answer;
        },
        async find() {
          let now: Booking | null | undefined;
          if (await isGone(async () => (now = await read()))) return {};
          return now?.deleteDate ? { refund: await readRefund(now) } : undefined;
        },
        moves: ['bookings', 'money'],
      });
      show((canceled) => ({ ...canceled, deleteDate: new Date().toISOString() }));
      return refund;
    },
    async removeAttendee(attendeeId: string) {
      const path = fillPath('/room_bookings/v1.0/attendees/:attendeeId', { attendeeId });
      const isOther = (attendee: BookingAttendee) => attendee.id !== attendeeId;
      await doOnce({
        what: ['remove', attendeeId],
        send: () => fetchNetworkDelete(path, { attendeeId }),
        async isDone() {
          let now: Booking | null | undefined;
          return (await isGone(async () => (now = await read()))) || now?.attendees?.every(isOther);
        },
        moves: [],
      });
      show((record) => ({ ...record, attendees: record.attendees?.filter(isOther) }));
    },
  };
}

/** Looks up the refund of a cancellation whose response got lost. Credits and day passes are in the histories. */
function useRefundOfRecords({ organizationRef, transaction, userRefOwner: userRef }: Booking) {
  const { fetchNetworkGet } = useNetworkFetchers();
  const { membership } = useSWRMembershipTypeMemberInOrganization({ organizationId: organizationRef });
  return async (canceled: Booking): Promise<BookingRefund | undefined> => {
    const part = transaction?.credits ? 'credits' : 'dayPasses';
    const paid = transaction?.[part];
    if (!paid) return getRefundBetween({ transaction }, canceled);
    const owner = paid.company ? { companyRef: membership?.companyRef } : { organizationRef, userRef };
    const { path, name } = histories[part];
    const answer = await fetchNetworkGet<BalanceHistory>(fillPath(path, {}, owner)).catch(() => undefined);
    const refund = answer?.[name]?.find(
      ({ booking, type }) =>
        type.endsWith('BOOKING_REFUND') &&
        booking?.startDate === canceled.startDate &&
        booking.deleteDate === canceled.deleteDate,
    );
    return refund && { [part]: Math.abs(refund.amount) };
  };
}

type BalanceHistory = Partial<Record<string, (TransactionCredits | TransactionDayPasses)[]>>;

const histories = {
  credits: { path: '/transactions/v1.3/credits', name: 'transactionsCredits' },
  dayPasses: { path: '/transactions/v1.1/day_passes', name: 'transactionsDayPasses' },
};

type Invited = { attendees?: Pick<BookingAttendee, 'user'>[] | null };

/** User ids of the invitees. Keeps changes that somebody else has made meanwhile. */
export function getPeopleIds(
  { attendees }: Invited,
  { added, removed }: PeopleChange = { added: [], removed: [] },
) {
  const invited = (attendees ?? []).flatMap(({ user }) => user?.id ?? []);
  return [...new Set([...invited, ...added])].filter((id) => !removed.includes(id));
}

/** Differs once a booking was rescheduled. */
export const getTimesKey = ({ endDate, startDate }: Pick<Booking, 'endDate' | 'startDate'>) =>
  [startDate, endDate].map((date) => Date.parse(date)).join();

/** All editable fields as one text, to compare records. */
function describe(booking: Omit<Booking, 'attendees'> & Invited): string {
  const { memo, quantity, title } = booking;
  const texts = [title, memo].map((text) => text?.trim() ?? '');
  const people = getPeopleIds(booking).sort();
  return JSON.stringify([getTimesKey(booking), quantity ?? 1, texts, people]);
}

function getBookingPath(id: string): string {
  return fillPath('/room_bookings/v1.2/:id', { id });
}
