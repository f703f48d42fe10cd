import { SectionPaymentDetailsDeprecated, usePayment } from '#/checkout/public';
import { ButtonRoundUniversal, ButtonsRowColumn } from '#/components/buttons';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { useNavigation } from '#/components/navigation';
import { alertSuccess } from '#/device/alerts';
import { logGAPurchaseEvent } from '#/device/analytics';
import { getBookingRefundThresholdDescription } from '#/rules/cancellations';
import type { Booking } from '#/rules/records/bookings';
import { transactionMoneyStatusIsPending } from '#/rules/transactions';

/** The payment of a booking that was left on the gateway's page: that page opens again, nothing is bought anew. */
export function useBookingPayment(booking: Booking, refresh: () => Promise<Booking | undefined>) {
  const intl = useIntl();
  const { clear, errorMessage, open, state } = usePayment();
  const { money } = booking.transaction ?? {};
  return {
    isOpen: state === 'started',
    isRefused: state === 'failure',
    errorMessage,
    clear,
    complete: () =>
      open({
        path: money?.payment?.url,
        findPaid: async () => (await refresh())?.transaction?.money?.status === 'APPROVED',
        onResult(status) {
          void refresh();
          if (status !== 'success') return;
          void logGAPurchaseEvent({ currency: money?.currencyCode, items: [], value: money?.amount });
          alertSuccess({
            text: intl.formatMessage({ id: 'MNsdhU', defaultMessage: 'Booking paid successfully.' }),
          });
        },
      }),
  };
}

/** How the booking is paid, and what its owner has still to do. */
export function SectionsPayment({
  booking,
  payment,
}: {
  booking: Booking;
  payment: ReturnType<typeof useBookingPayment>;
}) {
  const intl = useIntl();
  const navigation = useNavigation();
  const { billItem, deleteDate, isCheckedIn, isCheckInRequired, paymentType, refundThreshold, transaction } =
    booking;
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
      {transaction?.money?.payment?.requestId && !deleteDate ? (
        <SectionGroup>
          <ButtonsRowColumn isPaddingLeftAndroid>
            <ButtonRoundUniversal
              typeAndroid="filled-tonal"
              label={intl.formatMessage({ id: 'GlEF22', defaultMessage: 'Complete payment' })}
              isDisabled={payment.isOpen}
              isLoading={payment.isOpen}
              onPress={payment.complete}
            />
          </ButtonsRowColumn>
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
