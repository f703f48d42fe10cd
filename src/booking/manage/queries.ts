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

/** Answers with the booking as the platform has it now. */
export function useRefetchBooking(bookingId: string) {
  const refetch = useRefetch();
  return async () => (await refetch<BookingAnswer>(getBookingPath(bookingId)))?.booking ?? undefined;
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
  return useQuery<{ price?: NewBookingPrice | null }>(path).data?.price ?? undefined;
}

/** What a member has changed of a booking. */
export type BookingChanges = Partial<
  Pick<Booking, 'endDate' | 'memo' | 'quantity' | 'startDate' | 'title'> & { people: PeopleChange }
>;

/** By their users' ids. */
type PeopleChange = { added: string[]; removed: string[] };

/** Changes of a booking as the member sees it. They show at once wherever it is cached. */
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
    /** The platform takes and gives the whole record: as it is there by now, but for the changes. */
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
          // The member has changed other times than these: refused, they see them, and choose again.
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
          // Without content it is done all the same.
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

/** What a cancellation gave back, when its own answer is lost. Only their history tells of credits and day passes. */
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

/** The users' ids. Of a list that somebody else has changed too, both changes count. */
export function getPeopleIds(
  { attendees }: Invited,
  { added, removed }: PeopleChange = { added: [], removed: [] },
) {
  const invited = (attendees ?? []).flatMap(({ user }) => user?.id ?? []);
  return [...new Set([...invited, ...added])].filter((id) => !removed.includes(id));
}

/** Tells whether a booking was moved. */
export const getTimesKey = ({ endDate, startDate }: Pick<Booking, 'endDate' | 'startDate'>) =>
  [startDate, endDate].map((date) => Date.parse(date)).join();

/** All that a member can change, to compare two records by. */
function describe(booking: Omit<Booking, 'attendees'> & Invited): string {
  const { memo, quantity, title } = booking;
  const texts = [title, memo].map((text) => text?.trim() ?? '');
  const people = getPeopleIds(booking).sort();
  return JSON.stringify([getTimesKey(booking), quantity ?? 1, texts, people]);
}

function getBookingPath(id: string): string {
  return fillPath('/room_bookings/v1.2/:id', { id });
}
