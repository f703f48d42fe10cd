import type { Booking } from '#/rules/records/bookings';
import type { Organization } from '#/rules/records/locations';
import { isRefundDeadlinePassed } from '#/rules/refunds';

/**
 * What a member can still change of a booking besides its texts and its guests. Its deadline for refunds is also the one
 * for changes: afterwards it can only be extended.
 */
export function getEditRights({
  booking,
  now,
  organization,
  userId,
}: {
  booking: Booking;
  now: number;
  organization: Pick<Organization, 'dayPassesUsageLimit'>;
  userId: string;
}) {
  const { endDate, paymentCategory, refundThreshold, startDate, userRefCreator, userRefOwner } = booking;
  const isOwnWork = userRefCreator === userId && userRefOwner === userId && Date.parse(endDate) > now;
  const isDeadlinePassed = isRefundDeadlinePassed({ startDate, refundThreshold }, now);
  // What was paid by card or at the desk stays paid: no more, no less.
  const hasOpenPrice = paymentCategory !== 'paymentGateway' && paymentCategory !== 'external';
  const isLimited = paymentCategory === 'dayPasses' && organization.dayPassesUsageLimit !== 'unlimited';
  return {
    canMove: isOwnWork && !isDeadlinePassed,
    canResize: isOwnWork && hasOpenPrice,
    canChangeQuantity: isOwnWork && !isDeadlinePassed && hasOpenPrice && !isLimited,
    hasOpenPrice,
    isDeadlinePassed,
  };
}
