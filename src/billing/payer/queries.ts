import { getUpcomingInvoicePath, useEditCompany } from '#/billing/queries';
import { fillPath } from '#/rules/paths';
import type { BillItem, Bill } from '#/rules/records/invoices';
import type { BillingIdentity, Company, Membership } from '#/rules/records/memberships';
import type { SubscriptionPending } from '#/rules/records/plans';
import { useEditRecords } from '#/shell/cached-records';
import { useNetworkFetchers } from '#/shell/fetchers';
import type { ListAnswer } from '#/shell/pages';
import { MEMBERSHIPS_MY_PATH } from '#/shell/queries';
import { useQuery, useSharedState } from '#/shell/request-cache';

/** Who is billed: a company, or a member by their membership. */
export type Payer = ({ type: 'company'; record: Company } | { type: 'member'; record: Membership }) & {
  /** Asks for the record again. */
  refetch: () => Promise<unknown>;
};

/** What invoices name the payer by, and where they are sent. */
export type BillingDetails = BillingIdentity & Pick<Company, 'email'>;

/** Corrects the payer's record where it is cached. */
function useEditPayer({ record: { id }, type }: Payer) {
  const { changeRecord } = useEditRecords();
  const editCompany = useEditCompany();
  return (
    edit: <Fields extends BillingDetails & Pick<Company, 'subscriptionPending'>>(record: Fields) => Fields,
  ) =>
    type === 'company'
      ? editCompany(id, edit)
      : changeRecord<Membership>(MEMBERSHIPS_MY_PATH, 'memberships', id, edit);
}

/** Gives up a subscription that is not paid yet. */
export function useCancelSubscription(payer: Payer) {
  const { fetchNetworkPost } = useNetworkFetchers();
  const editPayer = useEditPayer(payer);
  return async ({ id }: SubscriptionPending) => {
    try {
      await fetchNetworkPost(fillPath('/subscriptions/v1.0/:id/cancel', { id }));
    } catch (error) {
      // It may be paid by now, or given up, and only the answer got lost.
      void payer.refetch();
      throw error;
    }
    editPayer((record) => ({ ...record, subscriptionPending: undefined }));
  };
}

/**
 * What a payer is billed by, and saving it one field at a time, each by a request of its own. A change shows at once,
 * whatever the platform answers meanwhile; when it is refused, the field goes back to what is stored.
 */
export function useBillingDetails(payer: Payer) {
  const { fetchNetworkPatch } = useNetworkFetchers();
  const editPayer = useEditPayer(payer);
  const { record, refetch, type } = payer;
  // On their way to the platform. Who leaves the page meanwhile and comes back still sees them.
  const [unsaved, editUnsaved] = useSharedState<BillingDetails[]>(`billing details ${record.id}`, nothing);
  return {
    details: unsaved.reduce<BillingDetails>(mergeDetails, record),
    async save(changes: BillingDetails) {
      editUnsaved((others) => [...others, changes]);
      try {
        await (type === 'company'
          ? fetchNetworkPatch(fillPath('/companies/v1.0/:id', { id: record.id }), { company: changes })
          : fetchNetworkPatch(fillPath('/memberships/v1.0/:id', { id: record.id }), { membership: changes }));
        editPayer((known) => mergeDetails(known, changes));
      } catch (error) {
        // It may have been saved, and only the answer got lost.
        void refetch();
        throw error;
      } finally {
        editUnsaved((others) => others.filter((other) => other !== changes));
      }
    },
  };
}

const nothing: BillingDetails[] = [];

/** Of the address only the line that was sent changes. */
function mergeDetails<Fields extends BillingDetails>(record: Fields, changes: BillingDetails): Fields {
  const { businessAddress } = changes;
  const address = businessAddress && {
    businessAddress: { ...record.businessAddress, ...businessAddress },
  };
  return { ...record, ...changes, ...address };
}

/** The next invoice of a subscription, if there will be one. */
export function useUpcomingInvoice(subscriptionRef: string): Bill | undefined {
  return useQuery<{ bill?: Bill | null }>(getUpcomingInvoicePath(subscriptionRef)).data?.bill ?? undefined;
}

/** What waits for an invoice: of a later period of a subscription, or until the staff write one. */
export function useWaitingItems(
  wait: 'scheduled' | 'pending',
  of: { subscriptionRef?: string; companyRef?: string; membershipRef?: string },
): BillItem[] {
  const path = fillPath('/billing/invoices/v0.1/items/:wait', { wait }, of);
  return useQuery<ListAnswer<'billItems', BillItem>>(path).data?.billItems ?? [];
}
