import { fillPath } from '#/rules/paths';
import type { Bill, BillItem } from '#/rules/records/invoices';
import type { PaymentType } from '#/rules/records/payments';
import { useEditRecords } from '#/shell/cached-records';
import { useRefetchMoved } from '#/shell/families';
import { PAYMENT_TIMEOUT, useNetworkFetchers } from '#/shell/fetchers';
import { useRecord } from '#/shell/records';
import { useQuery } from '#/shell/request-cache';

type InvoiceAnswer = {
  bill?: Bill | null;
  billItems?: BillItem[] | null;
  /** Not invoiced yet: will join this invoice. */
  upcomingItems?: BillItem[] | null;
};

export function getInvoicesPath(owner: { companyRef: string } | { membershipRef: string }): string {
  return fillPath('/billing/invoices/v0.2', {}, owner);
}

export function getUpcomingInvoicePath(subscriptionRef: string | undefined): string {
  return fillPath('/billing/invoices/v0.1/upcoming', {}, { subscriptionRef });
}

export function getInvoicePath(billId: string): string {
  return fillPath('/billing/invoices/v0.1/:billId/items', { billId });
}

export function useInvoice(path: string) {
  // No `id`: it only serves to find a copy in a `list`.
  const query = useRecord<Bill>({ path, name: 'bill', id: '' });
  const { billItems, upcomingItems } = useQuery<InvoiceAnswer>(path).data ?? {};
  return { query, billItems: billItems ?? [], upcomingItems: upcomingItems ?? [] };
}

export function getInvoiceQuotePath(billId: string): string {
  return fillPath('/billing/invoices/v0.1/:billId/payment_methods', { billId });
}

/** `paymentUrl` is the path of the gateway's page. It is missing if nothing is left to pay. */
type InvoicePaid = { bill: Bill; paymentUrl?: string | null };

export function useInvoiceRequests(billId: string) {
  const { fetchNetworkPost } = useNetworkFetchers();
  const { editAnswer } = useEditRecords();
  const refetchMoved = useRefetchMoved();
  return {
    async pay(payment: { paymentMethodId?: string; paymentType: PaymentType }) {
      const answer = await fetchNetworkPost<InvoicePaid>(
        fillPath('/billing/invoices/v0.1/:billId/pay', { billId }),
        payment,
        PAYMENT_TIMEOUT,
      );
      refetchMoved(['money']);
      editAnswer<InvoiceAnswer>(getInvoicePath(billId), (known) => ({ ...known, bill: answer.bill }));
      return answer;
    },
    async cancelPayment() {
      await fetchNetworkPost(fillPath('/billing/invoices/v0.2/:billId/cancel_payment', { billId }));
      // The gateway needs a moment to cancel it.
      setTimeout(() => refetchMoved(['money']), 2000);
    },
  };
}

/** Paths by the record's name in the response. */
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

export const transactionLists = {
  credits: { path: '/transactions/v1.3/credits', name: 'transactionsCredits' },
  dayPasses: { path: '/transactions/v1.1/day_passes', name: 'transactionsDayPasses' },
  money: { path: '/transactions/v1.3/money', name: 'transactionsMoney' },
};
