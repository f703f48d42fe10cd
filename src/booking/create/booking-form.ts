import { useState } from 'react';

import { fillBillingIdentity, useCheckout, useQuote } from '#/checkout/public';
import { hasMembershipVisibilityAccess } from '#/rules/access';
import { is24HoursInMinutes } from '#/rules/availability';
import { getRangeLimits } from '#/rules/booking-range';
import { getDateObjectFromInTimezone } from '#/rules/dates';
import { fillPath } from '#/rules/paths';
import { paymentTypeIsCredits, paymentTypeIsDayPasses } from '#/rules/prices';
import type { BookingPrice, CheckoutQuote } from '#/rules/records/checkout';
import type { Organization } from '#/rules/records/locations';
import type { Resource } from '#/rules/records/resources';
import type { RoleType } from '#/rules/records/roles';
import { useUserLoggedIn } from '#/shell/login-required';
import { useSWRMembershipInOrganization, useSWRMembershipRoleTypeInOrganization } from '#/shell/queries';

import { useBookingPurchase, type BookingMade } from './queries';

export type BookingProposal = {
  initialTimeFromMsec: number;
  initialTimeToMsec: number;
  /** The role at opening: a plan bought in the modal may change the role, but must not change the tabs. */
  membershipRoleType: RoleType | undefined;
  organization: Organization;
  resource: Resource;
  /** Undefined for rooms. */
  seats?: number;
  officeAssignedToMe?: boolean;
};

export type BookingForm = ReturnType<typeof useBookingForm>;

export function useBookingForm({
  initialTimeFromMsec,
  initialTimeToMsec,
  organization,
  resource,
  seats,
}: BookingProposal) {
  const userLoggedIn = useUserLoggedIn();
  const { isNewcomer, membership } = useSWRMembershipInOrganization({ organizationId: organization.id });
  const { roleType } = useSWRMembershipRoleTypeInOrganization({ organizationId: organization.id });
  const purchase = useBookingPurchase();
  const dateObject = getDateObjectFromInTimezone({
    date: initialTimeFromMsec,
    timezoneId: organization.timezoneId,
  });
  const limits = getRangeLimits({ dateObject, organization, resource, roleType });
  const [values, setValues] = useState({
    // A whole day has the member's hours, not those of the visitor who chose it before signing in.
    range: is24HoursInMinutes(resource.minimumTime)
      ? { start: limits.opening, end: limits.closing }
      : { start: initialTimeFromMsec, end: initialTimeToMsec },
    quantity: seats,
    title: '',
    memo: '',
    attendees: [] as string[],
    ownerId: userLoggedIn.id,
    identity: fillBillingIdentity(),
  });
  const { range, quantity, title, memo, attendees, ownerId, identity } = values;
  const isBookable = hasMembershipVisibilityAccess(roleType, resource.bookingPermission);

  const reservation = {
    resourceRef: resource.id,
    startDate: new Date(range.start).toISOString(),
    endDate: new Date(range.end).toISOString(),
    quantity,
    userRefOwner: ownerId,
  };
  const quote = useQuote<CheckoutQuote<BookingPrice>>({
    getPath(promocode) {
      if (!isBookable) return undefined;
      const { startDate, endDate } = reservation;
      const query = { endDate, promocode, quantity, role: 'member', startDate, userRef: ownerId };
      return fillPath('/resources/v1.1/:id/payment_methods', { id: resource.id }, query);
    },
  });

  const { answer, method } = quote;
  const isFromBalance = paymentTypeIsCredits(method?.type) || paymentTypeIsDayPasses(method?.type);
  const isCodeValid = !paymentTypeIsCredits(method?.type) || answer?.coupon?.enabledForCredits;
  const checkout = useCheckout<BookingMade>({
    quote,
    amount: answer?.price?.money?.grossAmount,
    post: () =>
      purchase.book({
        booking: {
          ...reservation,
          attendees: attendees.map((id) => ({ user: { id } })),
          membershipRefOwner: isFromBalance ? method?.membershipRefOwner : undefined,
          memo,
          title,
          paymentType: method?.type,
        },
        membership: isNewcomer ? identity : undefined,
        paymentMethodId: method?.isSaved ? method.id : undefined,
        promocodeRef: isCodeValid ? answer?.promocode?.code : undefined,
      }),
    what: { resourceRef: resource.id, range },
    moves: ['bookings'],
    getPaymentPath: ({ paymentUrl }) => paymentUrl,
    findPaid: purchase.isPaid,
    getPaid: ({ booking }) => booking.transaction?.money,
    refusals: {
      EXCEPTION_ROOM_BOOK_FOR_FREE_LIMIT_EXCEEDED: {
        id: 'suite-alerts-errors-room-book-for-free-limit-exceeded',
        defaultMessage: 'You already have an active free booking.',
      },
    },
  });

  return {
    organization,
    resource,
    /** The day can't be changed. */
    bookingDate: initialTimeFromMsec,
    limits,
    isNewcomer,
    membership,
    roleType,
    isBookable,
    isOwn: ownerId === userLoggedIn.id,
    values,
    change: (changes: Partial<typeof values>) => setValues((before) => ({ ...before, ...changes })),
    quote,
    checkout,
  };
}
