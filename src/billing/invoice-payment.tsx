import {
  ButtonsUnfinishedPayment,
  getPaymentMethodDeprecated,
  SectionCheckoutPayment,
  SectionPaid,
  useUnfinishedPayment,
  usePurchaseMark,
  useQuote,
} from '#/checkout/public';
import { ButtonBigPrimary, ButtonBigWrapperWithPadding8 } from '#/components/buttons';
import { useIntl } from '#/components/intl';
import { SectionGroup, ViewStickyBottom } from '#/components/layout';
import { useNavigation } from '#/components/navigation';
import { useTask } from '#/components/task';
import { alertSuccess } from '#/device/alerts';
import { logGABeginCheckoutEvent, logGAPurchaseEvent } from '#/device/analytics';
import { getDateTimeConfig } from '#/rules/date-texts';
import { getExceptionCode, OfferChangedError } from '#/rules/exceptions';
import { isInvoiceUnpaid } from '#/rules/invoices';
import { formatMoney } from '#/rules/prices';
import type { InvoiceQuote } from '#/rules/records/checkout';
import type { Bill } from '#/rules/records/invoices';
import { getSettlementText } from '#/rules/transactions';

import { getInvoiceQuotePath, useInvoiceRequests } from './queries';

/** Starts, continues and cancels the payment of an issued invoice. */
export function useInvoicePayment(bill: Bill) {
  const intl = useIntl();
  const { cancelPayment, pay: requestPayment, refresh } = useInvoiceRequests(bill.id);
  const mark = usePurchaseMark({ billRef: bill.id });
  const paying = useTask('The invoice was not paid:');
  const canceling = useTask('The payment was not canceled:');
  const quote = useQuote<InvoiceQuote>({
    getPath: () => (isInvoiceUnpaid(bill) && bill.amount > 0 ? getInvoiceQuotePath(bill.id) : undefined),
    choose: ([first]) => first,
  });
  const payment = useUnfinishedPayment({
    status: bill.transaction?.money?.status,
    moves: [],
    onPaid: mark.settle,
    onDeclined: mark.settle,
    paidText: { id: 'uQDIC6', defaultMessage: 'The invoice has been paid successfully.' },
  });

  const pay = async () => {
    const { answer, method } = quote;
    const price = answer?.price;
    if (!method || !price) return;
    await paying.run(async () => {
      const { currencyCode, moneyGrossAmount: value } = price;
      void logGABeginCheckoutEvent({ currency: currencyCode, items: [], value });
      const paid = await mark.buy({
        async prepare() {
          // The invoice may have been paid or changed meanwhile.
          if ((await refresh()).transaction) throw new OfferChangedError();
          await quote.confirmPrice();
        },
        send: () =>
          requestPayment({
            paymentMethodId: method.isSaved ? method.id : undefined,
            paymentType: method.type,
          }),
      });
      const request = getRequest(paid.bill);
      if (!method.isSaved) return payment.complete({ ...request, url: paid.paymentUrl });
      mark.settle();
      payment.succeed();
      void logGAPurchaseEvent({ currency: request.currencyCode, items: [], value: request.amount });
    });
  };

  const cancel = () =>
    canceling.run(async () => {
      try {
        await cancelPayment();
      } catch (error) {
        // Already canceled.
        if (getExceptionCode(error) === 'EXCEPTION_INVOICE_HAS_NO_TRANSACTION') return;
        throw error;
      }
      mark.settle();
      alertSuccess({
        text: intl.formatMessage({
          id: 'N1SvH6',
          defaultMessage: 'Request for payment cancellation was successfully sent.',
        }),
      });
      // The gateway needs a moment.
      setTimeout(() => {
        refresh().catch((error: unknown) => console.warn('The invoice was not refreshed:', error));
      }, 2000);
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

/** The gateway's open payment request, if there is one. */
function getRequest({ transaction }: Bill) {
  const { amount, currencyCode, payment } = transaction?.money ?? {};
  return { amount, currencyCode, url: payment?.url };
}

type PaymentProps = { bill: Bill; payment: InvoicePayment };

/** An invoice's payment, or ways to pay. */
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
              request={getRequest(bill)}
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
      line1Text={getPaymentMethodDeprecated({ intl, paymentType: paymentType ?? undefined, transaction })}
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

/** The "Pay" button of an invoice without a payment. */
export function PayBar({ payment: { isPaying, pay, quote } }: Pick<PaymentProps, 'payment'>) {
  const intl = useIntl();
  const price = quote.answer?.price;
  // A price may lack its amount.
  const due = Number.isFinite(price?.moneyGrossAmount) ? price : undefined;
  return (
    <ViewStickyBottom>
      <ButtonBigWrapperWithPadding8>
        <ButtonBigPrimary
          label={
            due
              ? intl.formatMessage(
                  { id: 'E0cVyX', defaultMessage: 'Pay {price}' },
                  { price: formatMoney(intl, due.moneyGrossAmount, due.currencyCode) },
                )
              : intl.formatMessage({ id: 'lD3+8a', defaultMessage: 'Pay' })
          }
          isDisabled={!quote.method || !due || isPaying || quote.isLoading}
          isLoading={isPaying}
          onPress={pay}
        />
      </ButtonBigWrapperWithPadding8>
    </ViewStickyBottom>
  );
}
