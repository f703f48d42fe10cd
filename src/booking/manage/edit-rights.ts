import type { Booking } from '#/rules/records/bookings';
import type { Organization } from '#/rules/records/locations';
import { isRefundDeadlinePassed } from '#/rules/refunds';

/** The refund deadline is also the deadline for changes: afterwards a booking can at most be extended. */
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
  // The amount of a card or external payment can't change.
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
