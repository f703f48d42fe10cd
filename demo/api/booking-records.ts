import type { Booking } from '../../src/rules/records/bookings.ts';
import { isRefundDeadlinePassed } from '../../src/rules/refunds.ts';
import { getRequest, showTransaction } from '../checkout/records.ts';
import type { Call } from '../family.ts';
import { isVisible, getCaller } from '../permissions.ts';
import type { StoredBooking } from '../world/bookings.ts';
import { showBookedResource } from './resources.ts';
import { areColleagues, findUser, showParticipant } from './users.ts';

export function showBooking(c: Call, booking: StoredBooking): Booking {
  const { world } = c.env;
  const viewer = getCaller(c);
  const { organizationRef, userRefOwner, userRefDeletedBy } = booking;
  const { memo, charge, gcalEventLink, attendees, ...common } = booking;
  const showPerson = (userRef: string) => showParticipant(world, viewer, { userRef, organizationRef });
  const isOwn = userRefOwner === viewer?.user.id;
  const isTrusted = isOwn || isVisible(world, viewer, organizationRef, 'admins');
  const refundable = booking.deleteDate == null && !isRefundDeadlinePassed(booking, Date.now());
  return {
    ...common,
    title: isTrusted || mayReadTitle(c, booking) ? booking.title : '',
    resource: showBookedResource(c, booking.resourceRef),
    userOwner: showPerson(userRefOwner),
    userCreator: booking.userRefCreator === userRefOwner ? undefined : showPerson(booking.userRefCreator),
    userDeletedBy: userRefDeletedBy === undefined ? undefined : showPerson(userRefDeletedBy),
    attendees: attendees.map(({ id, userRef }) => ({ id, user: showPerson(userRef) })),
    purchaseStatus: getRequest(charge) === undefined ? booking.purchaseStatus : 'BOOKING_PURCHASE_IN_PROCESS',
    ...(isTrusted ? { memo, gcalEventLink, ...showTransaction(world, charge, refundable) } : {}),
  };
}

function mayReadTitle(c: Call, { organizationRef, userRefOwner, attendees }: StoredBooking): boolean {
  const { world } = c.env;
  const viewer = getCaller(c);
  const { bookingTitleVisibilityType: visibility = 'members' } = findUser(world, userRefOwner).user;
  return (
    attendees.some(({ userRef }) => userRef === viewer?.user.id) ||
    (visibility === 'company'
      ? areColleagues(world, viewer, userRefOwner, organizationRef)
      : isVisible(world, viewer, organizationRef, visibility))
  );
}
