import { useState } from 'react';

import { useCloseModal } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { useTask } from '#/components/task';
import { alertSuccess } from '#/device/alerts';
import { isNewDayClosed } from '#/rules/booking-range';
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

/** A booking with the changes that the member has made so far, and what sends them. */
export function useEditForm({ booking, organization, resource }: BookedResource) {
  const intl = useIntl();
  const close = useCloseModal();
  // What can be changed may end while the modal is open.
  const now = useNow();
  const { id: userId } = useUserLoggedIn();
  const { roleType } = useSWRMembershipRoleTypeInOrganization({ organizationId: organization.id });
  const { save } = useBookingChanges(booking);
  const { isRunning, run } = useTask('The booking was not changed:', {
    EXCEPTION_BOOKING_BILL_PRICE_CHANGE_NOT_ALLOWED: {
      id: 'xN2R6b',
      defaultMessage: "This booking is in an issued invoice and can't be edited.",
    },
  });
  const [values, setValues] = useState({
    range: { start: Date.parse(booking.startDate), end: Date.parse(booking.endDate) },
    quantity: booking.quantity ?? 1,
    title: booking.title ?? '',
    memo: booking.memo ?? '',
    attendees: (booking.attendees ?? []).flatMap(({ user }) => user?.id ?? []),
  });
  const { range, ...others } = values;
  const changes = {
    ...others,
    startDate: new Date(range.start).toISOString(),
    endDate: new Date(range.end).toISOString(),
  };
  const { timezoneId } = organization;
  const day = {
    dateObject: getDateObjectFromInTimezone({ date: range.start, timezoneId }),
    organization,
    resource,
    roleType,
  };

  return {
    booking,
    organization,
    resource,
    roleType,
    today: getDateObjectFromInTimezone({ date: now, timezoneId }),
    rights: getEditRights({ booking, now, organization, userId }),
    values,
    change: (newValues: Partial<typeof values>) => setValues((before) => ({ ...before, ...newValues })),
    /** As the platform takes them. */
    changes,
    /** On which the booking is now, with what decides about its opening hours. */
    day,
    isDayClosed: isNewDayClosed({ ...day, bookedDate: booking.startDate }),
    isSaving: isRunning,
    save: () =>
      run(async () => {
        const bookingUpdated = await save(changes);
        alertSuccess({ text: getChangeNotice({ bookingOld: booking, bookingUpdated, intl }) });
        close();
      }),
  };
}
