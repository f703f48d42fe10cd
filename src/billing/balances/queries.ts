import { fillPath } from '#/rules/paths';
import type { CreditOption, TransactionCredits, TransactionDayPasses } from '#/rules/records/transactions';
import { PAYMENT_TIMEOUT, useNetworkFetchers } from '#/shell/fetchers';
import type { ListAnswer } from '#/shell/pages';
import { useQuery } from '#/shell/request-cache';

export function useScheduledTransactions<Transaction extends TransactionCredits | TransactionDayPasses>(
  listPath: string,
  subscriptionRef: string,
): Transaction[] {
  const path = fillPath(`${listPath}/scheduled`, {}, { subscriptionRef });
  return useQuery<ListAnswer<'scheduledTransactions', Transaction>>(path).data?.scheduledTransactions ?? [];
}

export function useCreditOptions(organizationRef: string): CreditOption[] {
  const path = fillPath('/credit_options/v1.0', {}, { organizationRef });
  return useQuery<ListAnswer<'creditOptions', CreditOption>>(path).data?.creditOptions ?? [];
}

export type CreditsOwner = { companyRef?: string; membershipRefOwner?: string };

export type CreditsBought = {
  paymentUrl?: string | null;
  credits?: {
    transaction?: { money?: { id?: string; amount: number; currencyCode: string } | null } | null;
  } | null;
};

export function useBuyCredits({
  creditOption: { id },
  ...owner
}: CreditsOwner & { creditOption: CreditOption; organizationRef: string }) {
  const { fetchNetworkPost } = useNetworkFetchers();
  return (payment: object) =>
    fetchNetworkPost<CreditsBought>(
      fillPath('/credit_options/v1.2/:id/purchase', { id }),
      {
        ...payment,
        transactionCredits: {
          ...owner,
          creditOptionRef: id,
          type: 'TRANSACTION_CREDITS_TYPE_PURCHASE_ALLOCATION',
        },
      },
      PAYMENT_TIMEOUT,
    );
}
