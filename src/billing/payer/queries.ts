import { getUpcomingInvoicePath } from '#/billing/queries';
import { fillPath } from '#/rules/paths';
import type { BillItem, Bill } from '#/rules/records/invoices';
import type { BillingIdentity, Company, Membership } from '#/rules/records/memberships';
import type { SubscriptionPending } from '#/rules/records/plans';
import { useEditRecords } from '#/shell/cached-records';
import { useNetworkFetchers } from '#/shell/fetchers';
import type { ListAnswer } from '#/shell/pages';
import { getCompanyPath, MEMBERSHIPS_MY_PATH, type MembershipsMy } from '#/shell/queries';
import { useQuery, useSharedState } from '#/shell/request-cache';
import { useSendOnce } from '#/shell/sending';

/** A company, or a member with their membership. */
export type Payer = { type: 'company'; record: Company } | { type: 'member'; record: Membership };

/** The recipient of invoices, with the email address. */
export type BillingDetails = BillingIdentity & Pick<Company, 'email'>;

/** Refetches the payer. */
function useReadPayer({ record: { id }, type }: Payer) {
  const { fetchNetworkGet } = useNetworkFetchers();
  return async (): Promise<Company | Membership | undefined> => {
    if (type === 'company') {
      return (await fetchNetworkGet<{ company?: Company }>(getCompanyPath(id))).company;
    }
    const { memberships } = await fetchNetworkGet<MembershipsMy>(MEMBERSHIPS_MY_PATH);
    return memberships?.find((membership) => membership.id === id);
  };
}

/** A subscription that is not paid yet. */
export function usePendingSubscription(payer: Payer) {
  const { fetchNetworkPost } = useNetworkFetchers();
  const readPayer = useReadPayer(payer);
  const { doOnce } = useSendOnce();
  return {
    isPaid: async () => Boolean((await readPayer())?.subscription),
    cancel: ({ id }: SubscriptionPending) =>
      doOnce({
        what: ['cancel subscription', id],
        send: () => fetchNetworkPost(fillPath('/subscriptions/v1.0/:id/cancel', { id })),
        // Also true if it was paid: the page then shows the subscription.
        isDone: async () => (await readPayer())?.subscriptionPending?.id !== id,
        moves: ['subscriptions'],
      }),
  };
}

/** A payer's billing details, saved field by field. Changes are optimistic: a refused field is restored. */
export function useBillingDetails(payer: Payer) {
  const { fetchNetworkPatch } = useNetworkFetchers();
  const { changeInOwnAnswer, changeRecord } = useEditRecords();
  const readPayer = useReadPayer(payer);
  const { doOnce } = useSendOnce();
  const { record, type } = payer;
  const { id } = record;
  // Changes being saved. Shared, so that they still show after a remount.
  const [unsaved, editUnsaved] = useSharedState<BillingDetails[]>(`billing details ${id}`, nothing);
  return {
    details: unsaved.reduce<BillingDetails>(mergeDetails, record),
    async save(changes: BillingDetails) {
      editUnsaved((others) => [...others, changes]);
      const field = getField(id, changes);
      const lastSaving = lastSavings.get(field);
      const send = async () => {
        await lastSaving?.catch(() => undefined);
        await doOnce({
          what: ['billing details', id, changes],
          send: () =>
            type === 'company'
              ? fetchNetworkPatch(fillPath('/companies/v1.0/:id', { id }), { company: changes })
              : fetchNetworkPatch(fillPath('/memberships/v1.0/:id', { id }), { membership: changes }),
          async isDone() {
            const stored = await readPayer();
            return stored && hasDetails(stored, changes);
          },
          moves: [],
        });
      };
      const saving = send();
      lastSavings.set(field, saving);
      try {
        await saving;
        const change = <Fields extends BillingDetails>(stored: Fields) => mergeDetails(stored, changes);
        if (type === 'company') changeInOwnAnswer<Company>(getCompanyPath(id), 'company', change);
        else changeRecord<Membership>(MEMBERSHIPS_MY_PATH, 'memberships', id, change);
      } catch (error) {
        // A newer change replaces a failed one.
        if (lastSavings.get(field) === saving) throw error;
      } finally {
        editUnsaved((others) => others.filter((other) => other !== changes));
      }
    },
  };
}

const nothing: BillingDetails[] = [];

/** By field. Saves run one after the other, so the last text wins. */
const lastSavings = new Map<string, Promise<void>>();

const getField = (id: string, { businessAddress, ...changes }: BillingDetails) =>
  [id, ...Object.keys(changes), ...Object.keys(businessAddress ?? {})].join();

/** Merges the changes, and for the address its lines. */
function mergeDetails<Fields extends BillingDetails>(record: Fields, changes: BillingDetails): Fields {
  const { businessAddress } = changes;
  const address = businessAddress && {
    businessAddress: { ...record.businessAddress, ...businessAddress },
  };
  return { ...record, ...changes, ...address };
}

function hasDetails(record: BillingDetails, { businessAddress, ...changes }: BillingDetails): boolean {
  const has = <Fields extends object>(fields: Fields, wanted: Partial<Fields>) =>
    Object.entries(wanted).every(([name, value]) => (fields[name as keyof Fields] ?? '') === (value ?? ''));
  return has(record, changes) && has(record.businessAddress ?? {}, businessAddress ?? {});
}

/** The next invoice of a subscription, if there is one. */
export function useUpcomingInvoice(subscriptionRef: string): Bill | undefined {
  return useQuery<{ bill?: Bill | null }>(getUpcomingInvoicePath(subscriptionRef)).data?.bill ?? undefined;
}

/** Items without an invoice: for later periods, or until the staff issue one. */
export function useWaitingItems(
  wait: 'scheduled' | 'pending',
  of: { subscriptionRef: string } | { companyRef: string } | { membershipRef: string },
): BillItem[] {
  const path = fillPath('/billing/invoices/v0.1/items/:wait', { wait }, of);
  return useQuery<ListAnswer<'billItems', BillItem>>(path).data?.billItems ?? [];
}
