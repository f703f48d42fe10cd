import { isRefusal, OfferChangedError } from '#/rules/exceptions';
import { fillPath } from '#/rules/paths';
import type { Bill, BillItem } from '#/rules/records/invoices';
import type { PaymentType } from '#/rules/records/payments';
import { useEditRecords } from '#/shell/cached-records';
import { PAYMENT_TIMEOUT, useNetworkFetchers } from '#/shell/fetchers';
import { useRecord } from '#/shell/records';
import { useQuery } from '#/shell/request-cache';
import { useSendOnce } from '#/shell/sending';

type InvoiceAnswer = {
  bill?: Bill | null;
  billItems?: BillItem[] | null;
  /** Items still to be added. */
  upcomingItems?: BillItem[] | null;
};

const INVOICES_PATH = '/billing/invoices/v0.2';

/** The invoices of a company or of a membership. */
export function getInvoicesPath(owner: { companyRef: string } | { membershipRef: string }): string {
  return fillPath(INVOICES_PATH, {}, owner);
}

/** The next invoice of a subscription, which is not issued yet. */
export function getUpcomingInvoicePath(subscriptionRef: string | undefined): string {
  return fillPath('/billing/invoices/v0.1/upcoming', {}, { subscriptionRef });
}

export function getInvoicePath(billId: string): string {
  return fillPath('/billing/invoices/v0.1/:billId/items', { billId });
}

/** An invoice and its items. */
export function useInvoice({ organizationId, path }: { organizationId: string; path: string }) {
  const query = useRecord<Bill>({ path, name: 'bill', id: '', locationId: organizationId });
  const { billItems, upcomingItems } = useQuery<InvoiceAnswer>(path).data ?? {};
  return { query, billItems: billItems ?? [], upcomingItems: upcomingItems ?? [] };
}

/** The path of an invoice's price and methods. */
export function getInvoiceQuotePath(billId: string): string {
  return fillPath('/billing/invoices/v0.1/:billId/payment_methods', { billId });
}

/** The paid invoice, or the URL at which to pay it. */
export type InvoicePaid = { bill: Bill; paymentUrl?: string | null };

/** Pays an invoice, and cancels a started payment. */
export function useInvoiceRequests(billId: string) {
  const { fetchNetworkGet, fetchNetworkPost } = useNetworkFetchers();
  const { editAnswer, replaceRecord } = useEditRecords();
  const { doOnce, sendOnce } = useSendOnce();

  const show = (answer: InvoiceAnswer | undefined): Bill => {
    const bill = answer?.bill;
    if (!bill) throw new Error('The answer holds no invoice.');
    editAnswer<InvoiceAnswer>(getInvoicePath(billId), (known) => ({ ...known, ...answer, bill }));
    replaceRecord(`${INVOICES_PATH}?`, 'bills', bill);
    return bill;
  };
  /** Refetches the invoice. Throws after a failure. */
  const refresh = async () => show(await fetchNetworkGet<InvoiceAnswer | undefined>(getInvoicePath(billId)));
  const findPaid = async (): Promise<InvoicePaid | undefined> => {
    const bill = await refresh();
    return bill.transaction ? { bill } : undefined;
  };

  return {
    refresh,
    pay: (
      payment: { paymentMethodId?: string; paymentType: PaymentType },
      confirmPrice: () => Promise<void>,
    ) =>
      sendOnce<InvoicePaid>({
        // Without the method: any retry first looks for a payment.
        what: ['pay', billId],
        async prepare() {
          // The invoice may have been paid or changed meanwhile.
          if ((await refresh()).transaction) throw new OfferChangedError();
          await confirmPrice();
        },
        async send() {
          const path = fillPath('/billing/invoices/v0.1/:billId/pay', { billId });
          try {
            const answer = await fetchNetworkPost<Partial<InvoicePaid> | undefined>(
              path,
              payment,
              PAYMENT_TIMEOUT,
            );
            return { bill: show({ bill: answer?.bill }), paymentUrl: answer?.paymentUrl };
          } catch (error) {
            // Somebody else may have paid it in the same moment.
            const paid = isRefusal(error) && (await findPaid().catch(() => undefined));
            if (!paid) throw error;
            return paid;
          }
        },
        find: findPaid,
        moves: ['money'],
      }),
    cancelPayment: () =>
      doOnce({
        what: ['cancel payment', billId],
        send: () => fetchNetworkPost(fillPath('/billing/invoices/v0.2/:billId/cancel_payment', { billId })),
        isDone: async () => !(await findPaid()),
        moves: ['money'],
      }),
  };
}

/** Paths of single records, by the name that each has in its response. */
const records = {
  billItem: '/billing/invoices/v0.1/items/:id',
  transaction: '/transactions/v1.0/money/:id',
  transactionCredits: '/transactions/v1.3/credits/:id',
  transactionDayPasses: '/transactions/v1.1/day_passes/:id',
};

export type BillingRecordName = keyof typeof records;

export function useBillingRecord<Item extends { id: string }>(name: BillingRecordName, id: string) {
  return useRecord<Item>({ path: fillPath(records[name], { id }), name, id });
}

/** Transactions of a company or member: each list's path, and its name in the response. */
export const transactionLists = {
  credits: { path: '/transactions/v1.3/credits', name: 'transactionsCredits' },
  dayPasses: { path: '/transactions/v1.1/day_passes', name: 'transactionsDayPasses' },
  money: { path: '/transactions/v1.3/money', name: 'transactionsMoney' },
};
