import { useForm } from '#/components/form';
import { useCloseModal } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { alertSuccess } from '#/device/alerts';
import { isNewDayClosed, type BookingRange } from '#/rules/booking-range';
import { getDateObjectFromInTimezone } from '#/rules/dates';
import type { Booking } from '#/rules/records/bookings';
import type { Organization } from '#/rules/records/locations';
import type { Resource } from '#/rules/records/resources';
import { useNow } from '#/shell/clock';
import { useUserLoggedIn } from '#/shell/login-required';
import { useSWRMembershipRoleTypeInOrganization } from '#/shell/queries';

import { getEditRights } from './edit-rights';
import { getChangeNotice } from './price-changes';
import { getPeopleIds, getTimesKey, useBooking, useBookingChanges, type BookingChanges } from './queries';

export type BookedResource = { booking: Booking; organization: Organization; resource: Resource };

export type EditForm = ReturnType<typeof useEditForm>;

/** The form state of an edited booking. */
export function useEditForm({ booking: opened, organization, resource }: BookedResource) {
  const intl = useIntl();
  const close = useCloseModal();
  // The deadline may pass while the modal is open.
  const now = useNow();
  const { id: userId } = useUserLoggedIn();
  const { roleType } = useSWRMembershipRoleTypeInOrganization({ organizationId: organization.id });
  // Follows changes by the staff.
  const { record: booking = opened } = useBooking({
    bookingId: opened.id,
    organizationId: organization.id,
  });
  const { save } = useBookingChanges(booking);
  const times = getTimesKey(booking);
  const form = useForm({
    start: {
      // The chosen range, keyed by the booked times: void once the staff reschedule.
      ranges: {} as Partial<Record<string, BookingRange>>,
      quantity: booking.quantity ?? 1,
      title: booking.title ?? '',
      memo: booking.memo ?? '',
      people: undefined as BookingChanges['people'],
    },
    failureText: 'The booking was not changed:',
    refusals: {
      EXCEPTION_BOOKING_BILL_PRICE_CHANGE_NOT_ALLOWED: {
        id: 'xN2R6b',
        defaultMessage: "This booking is in an issued invoice and can't be edited.",
      },
    },
    async send(_, { ranges, ...changes }) {
      const chosen = ranges?.[times];
      const bookings = await save({ ...changes, ...(chosen && getDates(chosen)) });
      alertSuccess({ text: getChangeNotice({ ...bookings, intl }) });
      close();
    },
  });
  const booked = { start: Date.parse(booking.startDate), end: Date.parse(booking.endDate) };
  const range = form.values.ranges[times] ?? booked;
  const { timezoneId } = organization;
  const day = {
    dateObject: getDateObjectFromInTimezone({ date: range.start, timezoneId }),
    organization,
    resource,
    roleType,
  };

  return {
    ...form,
    values: { ...form.values, range, attendees: getPeopleIds(booking, form.values.people) },
    changeRange: (chosen: BookingRange) => form.change({ ranges: { [times]: chosen } }),
    changeAttendees(chosen: string[]) {
      const invited = getPeopleIds(booking);
      const added = chosen.filter((id) => !invited.includes(id));
      form.change({ people: { added, removed: invited.filter((id) => !chosen.includes(id)) } });
    },
    booking,
    organization,
    resource,
    roleType,
    rights: getEditRights({ booking, now, organization, userId }),
    /** The chosen day, with the data for its opening hours. */
    day,
    isDayClosed: isNewDayClosed({ ...day, bookedDate: booking.startDate }),
  };
}

/** In the request's format. */
export function getDates({ end, start }: BookingRange) {
  return { startDate: new Date(start).toISOString(), endDate: new Date(end).toISOString() };
}
