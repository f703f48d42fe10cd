import { useRef } from 'react';

import {
  getPaymentMethodDeprecated,
  SectionCheckoutPayment,
  SectionPaid,
  usePayment,
  useQuote,
} from '#/checkout/public';
import {
  ButtonBigPrimary,
  ButtonBigWrapperWithPadding8,
  ButtonRoundUniversal,
  ButtonsRowColumn,
} from '#/components/buttons';
import { useIntl } from '#/components/intl';
import { SectionGroup, ViewStickyBottom } from '#/components/layout';
import { useNavigation } from '#/components/navigation';
import { useTask } from '#/components/task';
import { alertSuccess } from '#/device/alerts';
import { logGABeginCheckoutEvent, logGAPurchaseEvent } from '#/device/analytics';
import { getDateTimeConfig } from '#/rules/date-texts';
import { getExceptionCode, isRefusal } from '#/rules/exceptions';
import { INVOICES_STATUS_PAID, isInvoiceUnpaid } from '#/rules/invoices';
import { formatMoney } from '#/rules/prices';
import type { InvoiceQuote } from '#/rules/records/checkout';
import type { Bill } from '#/rules/records/invoices';
import { getSettlementText } from '#/rules/transactions';

import { getInvoiceQuotePath, useInvoiceRequests, type InvoicePaid } from './queries';

/** Everything by which the payment of an issued invoice is begun, gone on with, and given up. */
export function useInvoicePayment(bill: Bill) {
  const intl = useIntl();
  const { cancelPayment, pay: requestPayment, refresh } = useInvoiceRequests(bill.id);
  const { clear, errorMessage, open, state, succeed } = usePayment();
  const paying = useTask('The invoice was not paid:');
  const canceling = useTask('The payment was not canceled:');
  const laterRefresh = useRef<ReturnType<typeof setTimeout>>(undefined);
  const quote = useQuote<InvoiceQuote>({
    getPath: () => (isInvoiceUnpaid(bill) && bill.amount > 0 ? getInvoiceQuotePath(bill.id) : undefined),
    choose: ([first]) => first,
  });

  const refreshQuietly = async () => {
    try {
      await refresh();
    } catch (error) {
      console.warn('The invoice was not refreshed:', error);
    }
  };

  const openPage = (invoice: Bill, path: string | null | undefined) =>
    open({
      path,
      findPaid: async () => isPaid(await refresh()),
      onResult(status) {
        void refreshQuietly();
        if (status !== 'success') return;
        logPurchase(invoice);
        alertSuccess({
          text: intl.formatMessage({
            id: 'uQDIC6',
            defaultMessage: 'The invoice has been paid successfully.',
          }),
        });
      },
    });

  const pay = async () => {
    const { answer, method } = quote;
    const price = answer?.price;
    if (!method || !price) return;
    let paid: InvoicePaid | undefined;
    await paying.run(async () => {
      // Somebody else may have paid it by now, or the member by a request whose answer got lost.
      if ((await refresh()).transaction) return;
      void logGABeginCheckoutEvent({
        currency: price.currencyCode,
        items: [],
        value: price.moneyGrossAmount,
      });
      try {
        paid = await requestPayment({
          paymentMethodId: method.isSaved ? method.id : undefined,
          paymentType: method.type,
        });
      } catch (error) {
        const bill = isRefusal(error) ? undefined : await refresh();
        if (!bill?.transaction) throw error;
        paid = { bill };
      }
    });
    // A refusal may mean that somebody else has paid it.
    if (!paid) return refreshQuietly();
    const path = paid.paymentUrl ?? getPaymentPath(paid.bill);
    // With a path it may be a payment that was begun before, in another way than the one now chosen.
    if (!method.isSaved || path) return openPage(paid.bill, path);
    succeed();
    logPurchase(paid.bill);
  };

  const cancel = () =>
    canceling.run(async () => {
      try {
        await cancelPayment();
      } catch (error) {
        if (getExceptionCode(error) !== 'EXCEPTION_INVOICE_HAS_NO_TRANSACTION') throw error;
        // It is gone already.
        return refreshQuietly();
      }
      alertSuccess({
        text: intl.formatMessage({
          id: 'N1SvH6',
          defaultMessage: 'Request for payment cancellation was successfully sent.',
        }),
      });
      // The gateway takes a moment.
      clearTimeout(laterRefresh.current);
      laterRefresh.current = setTimeout(() => void refreshQuietly(), 2000);
    });

  return {
    quote,
    errorMessage,
    isRefused: state === 'failure',
    clear,
    isPaying: paying.isRunning,
    pay: () => void pay(),
    isOpen: state === 'started',
    complete: () => openPage(bill, getPaymentPath(bill)),
    isCanceling: canceling.isRunning,
    cancel: () => void cancel(),
  };
}

export type InvoicePayment = ReturnType<typeof useInvoicePayment>;

function isPaid({ status, transaction }: Bill): boolean {
  return status === INVOICES_STATUS_PAID || transaction?.money?.status === 'APPROVED';
}

/** Of a payment that was begun on the gateway's page. */
function getPaymentPath({ transaction }: Bill): string | null | undefined {
  return transaction?.money?.payment?.url;
}

function logPurchase({ transaction }: Bill) {
  const { amount, currencyCode } = transaction?.money ?? {};
  void logGAPurchaseEvent({ currency: currencyCode, items: [], value: amount });
}

type PaymentProps = { bill: Bill; payment: InvoicePayment };

/** How an invoice is paid, or can be. */
export function SectionsInvoicePayment({ bill, payment }: PaymentProps) {
  const intl = useIntl();
  if (bill.amount <= 0 || bill.voidDate) return null;
  if (bill.transaction) {
    return (
      <>
        <SectionInvoicePaymentDetails bill={bill} />
        {bill.transaction.money?.payment ? <SectionOpenPayment payment={payment} /> : null}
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

/** The gateway's page was left before the invoice was paid. */
function SectionOpenPayment({ payment }: Pick<PaymentProps, 'payment'>) {
  const intl = useIntl();
  return (
    <SectionGroup>
      <ButtonsRowColumn>
        <ButtonRoundUniversal
          typeAndroid="filled-tonal"
          label={intl.formatMessage({ id: 'GlEF22', defaultMessage: 'Complete payment' })}
          isDisabled={payment.isCanceling || payment.isOpen}
          isLoading={payment.isOpen}
          onPress={payment.complete}
        />
        <ButtonRoundUniversal
          isDestructive
          typeAndroid="text"
          label={intl.formatMessage({ id: '7fbBqG', defaultMessage: 'Cancel payment' })}
          isDisabled={payment.isCanceling}
          isLoading={payment.isCanceling}
          onPress={payment.cancel}
        />
      </ButtonsRowColumn>
    </SectionGroup>
  );
}

/** Below the page of an invoice that nobody has begun to pay. */
export function PayBar({ payment: { isPaying, pay, quote } }: Pick<PaymentProps, 'payment'>) {
  const intl = useIntl();
  const price = quote.answer?.price;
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
