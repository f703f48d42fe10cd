import { fillPath } from '#/rules/paths';
import type { Bill, BillItem } from '#/rules/records/invoices';
import type { Company } from '#/rules/records/memberships';
import type { PaymentType } from '#/rules/records/payments';
import { useEditRecords } from '#/shell/cached-records';
import { useNetworkFetchers } from '#/shell/fetchers';
import { useRecord } from '#/shell/records';
import { useQuery } from '#/shell/request-cache';

type InvoiceAnswer = {
  bill?: Bill | null;
  billItems?: BillItem[] | null;
  /** Those that will join it. */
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

/** An invoice, and what it charges for. */
export function useInvoice({ organizationId, path }: { organizationId: string; path: string }) {
  const query = useRecord<Bill>({ path, name: 'bill', id: '', locationId: organizationId });
  const { billItems, upcomingItems } = useQuery<InvoiceAnswer>(path).data ?? {};
  return { query, billItems: billItems ?? [], upcomingItems: upcomingItems ?? [] };
}

/** What an invoice costs, and how it can be paid. */
export function getInvoiceQuotePath(billId: string): string {
  return fillPath('/billing/invoices/v0.1/:billId/payment_methods', { billId });
}

/** The invoice once it is paid, or where it still is to be. */
export type InvoicePaid = { bill: Bill; paymentUrl?: string | null };

type Payment = { paymentMethodId?: string; paymentType: PaymentType };

/** By invoice, payments whose answer is still to come. Who leaves the page and pays once more gets the same one. */
const underWay = new Map<string, Promise<InvoicePaid>>();

/** Paying an invoice. How it stands then shows at once wherever it is cached. */
export function useInvoiceRequests(billId: string) {
  const { fetchNetworkGet, fetchNetworkPost } = useNetworkFetchers();
  const { editAnswer, replaceRecord } = useEditRecords();
  const path = getInvoicePath(billId);

  const post = async (payment: Payment): Promise<InvoicePaid> => {
    const answer = await fetchNetworkPost<Partial<InvoicePaid> | undefined>(
      fillPath('/billing/invoices/v0.1/:billId/pay', { billId }),
      payment,
      // Banks take their time, and whoever gives up too early does not know what was paid.
      { patience: 180_000 },
    );
    const bill = answer?.bill;
    if (!bill) throw new Error('The answer holds no invoice.');
    editAnswer<InvoiceAnswer>(path, (known) => ({ ...known, bill }));
    replaceRecord(`${INVOICES_PATH}?`, 'bills', bill);
    return { ...answer, bill };
  };

  return {
    pay(payment: Payment): Promise<InvoicePaid> {
      const paying = underWay.get(billId) ?? post(payment).finally(() => underWay.delete(billId));
      underWay.set(billId, paying);
      return paying;
    },
    async cancelPayment() {
      await fetchNetworkPost(fillPath('/billing/invoices/v0.2/:billId/cancel_payment', { billId }));
    },
    /** The invoice as the platform has it now. Fails where that is unknown. */
    async refresh(): Promise<Bill> {
      const answer = await fetchNetworkGet<InvoiceAnswer | undefined>(path);
      const bill = answer?.bill;
      if (!bill) throw new Error('The answer holds no invoice.');
      editAnswer<InvoiceAnswer>(path, () => answer);
      replaceRecord(`${INVOICES_PATH}?`, 'bills', bill);
      return bill;
    },
  };
}

/** Corrects a company's own record where it is cached. */
export function useEditCompany() {
  const { editAnswer } = useEditRecords();
  return (companyId: string, edit: (company: Company) => Company) =>
    editAnswer<{ company?: Company }>(fillPath('/companies/v1.1/:companyId', { companyId }), (answer) =>
      answer.company ? { ...answer, company: edit(answer.company) } : answer,
    );
}

/** One record of billing by its id, with the name under which its answer holds it. */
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

/** The money, credits or day passes that a company, or a member at a location, has spent and got. */
export const transactionLists = {
  credits: { path: '/transactions/v1.3/credits', name: 'transactionsCredits' },
  dayPasses: { path: '/transactions/v1.1/day_passes', name: 'transactionsDayPasses' },
  money: { path: '/transactions/v1.3/money', name: 'transactionsMoney' },
};
