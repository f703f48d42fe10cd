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
import { useBookingChanges } from './queries';

export type BookedResource = { booking: Booking; organization: Organization; resource: Resource };

export type EditForm = ReturnType<typeof useEditForm>;

export function useEditForm({ booking, organization, resource }: BookedResource) {
  const intl = useIntl();
  const close = useCloseModal();
  const now = useNow();
  const { id: userId } = useUserLoggedIn();
  const { roleType } = useSWRMembershipRoleTypeInOrganization({ organizationId: organization.id });
  const { save } = useBookingChanges(booking);
  const form = useForm({
    start: getValues(booking),
    failureText: 'The booking was not changed:',
    refusals: {
      EXCEPTION_BOOKING_BILL_PRICE_CHANGE_NOT_ALLOWED: {
        id: 'xN2R6b',
        defaultMessage: "This booking is in an issued invoice and can't be edited.",
      },
    },
    async send(_, edited) {
      const bookings = await save((bookingNow) => {
        const { attendees, range, ...texts } = { ...getValues(bookingNow), ...edited };
        // Whoever hides their name comes without `user`: the form can't show them, and leaves them invited.
        const hidden = bookingNow.attendees?.filter(({ user }) => !user) ?? [];
        const chosen = attendees.map((id) => ({ user: { id } }));
        return { ...texts, ...getDates(range), attendees: [...hidden, ...chosen] };
      });
      alertSuccess({ text: getChangeNotice({ ...bookings, intl }) });
      close();
    },
  });
  const { timezoneId } = organization;
  const day = {
    dateObject: getDateObjectFromInTimezone({ date: form.values.range.start, timezoneId }),
    organization,
    resource,
    roleType,
  };

  return {
    ...form,
    booking,
    organization,
    resource,
    roleType,
    rights: getEditRights({ booking, now, organization, userId }),
    day,
    isDayClosed: isNewDayClosed({ ...day, bookedDate: booking.startDate }),
  };
}

function getValues({ attendees, endDate, memo, quantity, startDate, title }: Booking) {
  return {
    range: { start: Date.parse(startDate), end: Date.parse(endDate) },
    quantity: quantity ?? 1,
    title: title ?? '',
    memo: memo ?? '',
    attendees: (attendees ?? []).flatMap(({ user }) => user?.id ?? []),
  };
}

export function getDates({ end, start }: BookingRange) {
  return { startDate: new Date(start).toISOString(), endDate: new Date(end).toISOString() };
}
