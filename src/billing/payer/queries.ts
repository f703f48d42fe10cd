import { useRef } from 'react';

import { getUpcomingInvoicePath } from '#/billing/queries';
import { removePurchaseMark } from '#/checkout/public';
import { fillPath } from '#/rules/paths';
import type { BillItem, Bill } from '#/rules/records/invoices';
import type { BillingIdentity, Company, Membership } from '#/rules/records/memberships';
import type { SubscriptionPending } from '#/rules/records/plans';
import { useEditRecords } from '#/shell/cached-records';
import { useNetworkFetchers } from '#/shell/fetchers';
import type { ListAnswer } from '#/shell/pages';
import { getCompanyPath, MEMBERSHIPS_MY_PATH } from '#/shell/queries';
import { useQuery } from '#/shell/request-cache';

export type Payer = { type: 'company'; record: Company } | { type: 'member'; record: Membership };

export type BillingDetails = BillingIdentity & Pick<Company, 'email'>;

function useEditPayer({ record: { id }, type }: Payer) {
  const { changeInOwnAnswer, changeRecord } = useEditRecords();
  return (edit: <Record extends Company | Membership>(record: Record) => Record) => {
    if (type === 'company') changeInOwnAnswer<Company>(getCompanyPath(id), 'company', edit);
    else changeRecord<Membership>(MEMBERSHIPS_MY_PATH, 'memberships', id, edit);
  };
}

export function useCancelPending(payer: Payer) {
  const { fetchNetworkPost } = useNetworkFetchers();
  const editPayer = useEditPayer(payer);
  return async ({ id, paymentRequest }: SubscriptionPending) => {
    await fetchNetworkPost(fillPath('/subscriptions/v1.0/:id/cancel', { id }));
    editPayer((record) => ({ ...record, subscriptionPending: null }));
    removePurchaseMark(paymentRequest?.url);
  };
}

export function useSaveBillingDetails(payer: Payer) {
  const { fetchNetworkPatch } = useNetworkFetchers();
  const editPayer = useEditPayer(payer);
  const { record, type } = payer;
  const { id } = record;
  const latest = useRef<BillingDetails>(null);
  return async (changes: BillingDetails) => {
    latest.current = changes;
    const show = () => editPayer((stored) => mergeDetails(stored, changes));
    show();
    try {
      await (type === 'company'
        ? fetchNetworkPatch(fillPath('/companies/v1.0/:id', { id }), { company: changes })
        : fetchNetworkPatch(fillPath('/memberships/v1.0/:id', { id }), { membership: changes }));
      // A refetch during the request may have brought the old value back.
      if (latest.current === changes) show();
    } catch (error) {
      // Shows the old values again, unless a later save has begun.
      if (latest.current === changes) editPayer(<Record>() => record as Record);
      throw error;
    }
  };
}

function mergeDetails<Fields extends BillingDetails>(record: Fields, changes: BillingDetails): Fields {
  const { businessAddress } = changes;
  const address = businessAddress && {
    businessAddress: { ...record.businessAddress, ...businessAddress },
  };
  return { ...record, ...changes, ...address };
}

export function useUpcomingInvoice(subscriptionRef: string): Bill | undefined {
  return useQuery<{ bill?: Bill | null }>(getUpcomingInvoicePath(subscriptionRef)).data?.bill ?? undefined;
}

export function useWaitingItems(
  wait: 'scheduled' | 'pending',
  of: { subscriptionRef: string } | { companyRef: string } | { membershipRef: string },
): BillItem[] {
  const path = fillPath('/billing/invoices/v0.1/items/:wait', { wait }, of);
  return useQuery<ListAnswer<'billItems', BillItem>>(path).data?.billItems ?? [];
}
