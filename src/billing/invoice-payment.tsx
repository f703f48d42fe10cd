import { AccessibilityInfo } from 'react-native';

import {
  ButtonsUnfinishedPayment,
  getBookingPaymentMethod,
  SectionCheckoutPayment,
  SectionPaid,
  useUnfinishedPayment,
  usePurchaseMark,
  useQuote,
} from '#/checkout/public';
import { ButtonBigPrimary, ButtonBigWrapperWithPadding8 } from '#/components/buttons';
import { useLockFields } from '#/components/field-lock';
import { useIntl } from '#/components/intl';
import { SectionGroup, ViewStickyBottom } from '#/components/layout';
import { useNavigation } from '#/components/navigation';
import { useTask } from '#/components/task';
import { alertSuccess } from '#/device/alerts';
import { logGABeginCheckoutEvent, logGAPurchaseEvent } from '#/device/analytics';
import { playSuccessHaptic } from '#/device/haptics';
import { getDateTimeConfig } from '#/rules/date-texts';
import { getExceptionCode } from '#/rules/exceptions';
import { isInvoiceUnpaid } from '#/rules/invoices';
import { formatMoney } from '#/rules/prices';
import type { InvoiceQuote } from '#/rules/records/checkout';
import type { Bill } from '#/rules/records/invoices';
import { getSettlementText } from '#/rules/transactions';

import { getInvoiceQuotePath, useInvoiceRequests } from './queries';

export function useInvoicePayment(bill: Bill) {
  const intl = useIntl();
  const { cancelPayment, pay: requestPayment } = useInvoiceRequests(bill.id);
  const mark = usePurchaseMark({ billRef: bill.id });
  const paying = useTask('The invoice was not paid:');
  const canceling = useTask('The payment was not canceled:');
  const quote = useQuote<InvoiceQuote>({
    getPath: () => (isInvoiceUnpaid(bill) && bill.amount > 0 ? getInvoiceQuotePath(bill.id) : undefined),
  });
  const payment = useUnfinishedPayment({
    moves: [],
    paidText: { id: 'uQDIC6', defaultMessage: 'The invoice has been paid successfully.' },
  });

  const pay = async () => {
    const { answer, method } = quote;
    const price = answer?.price;
    if (!method || !price) return;
    await paying.run(async () => {
      const paid = await mark.buy({
        async prepare() {
          await quote.confirmPrice();
          const { currencyCode, moneyGrossAmount: value } = price;
          void logGABeginCheckoutEvent({ currency: currencyCode, items: [], value });
        },
        send: () =>
          requestPayment({
            paymentMethodId: method.isSaved ? method.id : undefined,
            paymentType: method.type,
          }),
      });
      const request = getPaymentRequest(paid.bill);
      mark.setPage(paid.paymentUrl);
      if (!method.isSaved) return payment.complete({ ...request, url: paid.paymentUrl });
      mark.settle();
      playSuccessHaptic();
      // The pressed button is gone, and with it a screen reader's focus.
      const money = paid.bill.transaction?.money;
      const text = money && getSettlementText({ ...money, intl, status: money.status });
      if (text) AccessibilityInfo.announceForAccessibility(text);
      void logGAPurchaseEvent({ currency: request.currencyCode, items: [], value: request.amount });
    });
  };

  const cancel = () =>
    canceling.run(async () => {
      try {
        await cancelPayment();
        alertSuccess({
          text: intl.formatMessage({
            id: 'N1SvH6',
            defaultMessage: 'Request for payment cancellation was successfully sent.',
          }),
        });
      } catch (error) {
        // The payment was canceled before.
        if (getExceptionCode(error) !== 'EXCEPTION_INVOICE_HAS_NO_TRANSACTION') throw error;
      }
      mark.settle();
    });

  return {
    ...payment,
    quote,
    isPaying: paying.isRunning,
    pay: () => void pay(),
    cancellation: { isRunning: canceling.isRunning, cancel: () => void cancel() },
  };
}

type InvoicePayment = ReturnType<typeof useInvoicePayment>;

function getPaymentRequest({ transaction }: Bill) {
  const { amount, currencyCode, payment } = transaction?.money ?? {};
  return { amount, currencyCode, url: payment?.url };
}

type PaymentProps = { bill: Bill; payment: InvoicePayment };

export function SectionsInvoicePayment({ bill, payment }: PaymentProps) {
  const intl = useIntl();
  if (bill.amount <= 0 || bill.voidDate) return null;
  if (bill.transaction) {
    return (
      <>
        <SectionInvoicePaymentDetails bill={bill} />
        {bill.transaction.money?.payment ? (
          <SectionGroup>
            <ButtonsUnfinishedPayment
              cancellation={payment.cancellation}
              isPaddingLeftAndroid={false}
              payment={payment}
              request={getPaymentRequest(bill)}
            />
          </SectionGroup>
        ) : null}
      </>
    );
  }
  return (
    <SectionCheckoutPayment
      isPaddingLeftAndroid={false}
      quote={payment.quote}
      footerError={
        bill.autoChargeFailed
          ? intl.formatMessage({
              id: 'av8RIn',
              defaultMessage:
                'Attempted to charge the default payment method and failed. Please select a different payment method to pay for the invoice.',
            })
          : undefined
      }
    />
  );
}

function SectionInvoicePaymentDetails({
  bill: { paymentType, title, transaction },
}: Pick<PaymentProps, 'bill'>) {
  const intl = useIntl();
  const navigation = useNavigation();
  const { money, refunds } = transaction ?? {};
  if (!money) return null;
  const { amount, createDate, currencyCode, dispute, id, receiptPdfUrl, status } = money;
  return (
    <SectionPaid
      isPaddingLeftAndroid={false}
      line1Text={getBookingPaymentMethod({ intl, paymentType: paymentType ?? undefined, transaction })}
      line2Text={getSettlementText({ amount, dispute, intl, refunds, status })}
      line3Text={intl.formatDate(createDate, getDateTimeConfig())}
      value={formatMoney(intl, amount, currencyCode)}
      transactionId={`${title}-${id}`}
      receiptUrl={receiptPdfUrl}
      onPress={
        id ? () => navigation.navigate('ModalOrganizationTransaction', { transactionMoneyId: id }) : undefined
      }
    />
  );
}

export function PayBar({ payment: { isPaying, pay, quote } }: Pick<PaymentProps, 'payment'>) {
  const intl = useIntl();
  const price = quote.answer?.price;
  useLockFields(isPaying);
  return (
    <ViewStickyBottom>
      <ButtonBigWrapperWithPadding8>
        <ButtonBigPrimary
          label={
            price
              ? intl.formatMessage(
                  { id: 'E0cVyX', defaultMessage: 'Pay {price}' },
                  { price: formatMoney(intl, price.moneyGrossAmount, price.currencyCode) },
                )
              : intl.formatMessage({ id: 'lD3+8a', defaultMessage: 'Pay' })
          }
          isDisabled={!quote.method || !price || isPaying || quote.isLoading}
          isLoading={isPaying}
          onPress={pay}
        />
      </ButtonBigWrapperWithPadding8>
    </ViewStickyBottom>
  );
}
