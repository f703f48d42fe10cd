import {
  ButtonsUnfinishedPayment,
  SectionPaymentDetailsDeprecated,
  type UnfinishedPayment,
} from '#/checkout/public';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { useNavigation } from '#/components/navigation';
import { getBookingRefundThresholdDescription } from '#/rules/cancellations';
import type { Booking } from '#/rules/records/bookings';
import { transactionMoneyStatusIsPending } from '#/rules/transactions';

export function SectionsPayment({ booking, payment }: { booking: Booking; payment: UnfinishedPayment }) {
  const intl = useIntl();
  const navigation = useNavigation();
  const { billItem, deleteDate, isCheckedIn, isCheckInRequired, paymentType, refundThreshold, transaction } =
    booking;
  const { money } = transaction ?? {};
  const notes = [
    !deleteDate &&
      transactionMoneyStatusIsPending(transaction) &&
      intl.formatMessage({
        id: 'suite-page-organization-bookings-booking-details-payment-status-pending',
        defaultMessage:
          'The booking is pending and will be deleted in 15 minutes if the payment is not completed.',
      }),
    !deleteDate && getBookingRefundThresholdDescription({ intl, refundThreshold }),
  ];
  return (
    <>
      {billItem || transaction ? (
        <SectionPaymentDetailsDeprecated
          billItem={billItem}
          footer={notes.filter(Boolean).join(' ')}
          navigation={navigation}
          paymentType={paymentType}
          transaction={transaction}
        />
      ) : null}
      {money?.payment?.requestId && !deleteDate ? (
        <SectionGroup>
          <ButtonsUnfinishedPayment payment={payment} request={{ ...money, url: money.payment.url }} />
        </SectionGroup>
      ) : null}
      {isCheckInRequired && !isCheckedIn && !deleteDate ? (
        <SectionGroup
          footer={intl.formatMessage({
            id: 'm9IHVa',
            defaultMessage:
              'This booking requires a check in via the room display at the door. If nobody checks in, the booking will auto-cancel after a few minutes to free up space.',
          })}
        />
      ) : null}
    </>
  );
}
