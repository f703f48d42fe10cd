import { fillPath } from '#/rules/paths';
import type { CreditOption, TransactionCredits, TransactionDayPasses } from '#/rules/records/transactions';
import { PAYMENT_TIMEOUT, useNetworkFetchers } from '#/shell/fetchers';
import type { ListAnswer } from '#/shell/pages';
import { useAccountUserId } from '#/shell/queries';
import { useQuery } from '#/shell/request-cache';
import type { IsNew } from '#/shell/sending';

/** Charges scheduled for later periods of a subscription. */
export function useScheduledTransactions<Transaction extends TransactionCredits | TransactionDayPasses>(
  listPath: string,
  subscriptionRef: string,
): Transaction[] {
  const path = fillPath(`${listPath}/scheduled`, {}, { subscriptionRef });
  return useQuery<ListAnswer<'scheduledTransactions', Transaction>>(path).data?.scheduledTransactions ?? [];
}

/** The credit packages of a location. */
export function useCreditOptions(organizationRef: string): CreditOption[] {
  const path = fillPath('/credit_options/v1.0', {}, { organizationRef });
  return useQuery<ListAnswer<'creditOptions', CreditOption>>(path).data?.creditOptions ?? [];
}

/** The company or membership that gets the credits. */
export type CreditsOwner = { companyRef?: string; membershipRefOwner?: string };

export type CreditsBought = {
  paymentUrl?: string | null;
  credits?: { transaction?: { money?: { amount: number; currencyCode: string } | null } | null } | null;
};

/** Buys credits, and looks up the outcome. */
export function useCreditsPurchase({
  creditOption: { amount, id },
  organizationRef,
  ...owner
}: CreditsOwner & { creditOption: CreditOption; organizationRef: string }) {
  const userRef = useAccountUserId();
  const { fetchNetworkGet, fetchNetworkPost } = useNetworkFetchers();
  return {
    async buy(payment: object): Promise<CreditsBought | undefined> {
      const answer = await fetchNetworkPost<CreditsBought | undefined>(
        fillPath('/credit_options/v1.2/:id/purchase', { id }),
        {
          ...payment,
          transactionCredits: { ...owner, creditOptionRef: id, organizationRef, type: PURCHASE_TYPE },
        },
        PAYMENT_TIMEOUT,
      );
      return answer?.credits || answer?.paymentUrl ? answer : undefined;
    },
    /** Undefined until credited. */
    async findBought(isNew: IsNew): Promise<CreditsBought | undefined> {
      const { companyRef } = owner;
      const query = companyRef ? { companyRef } : { organizationRef, userRef };
      const answer = await fetchNetworkGet<ListAnswer<'transactionsCredits', TransactionCredits>>(
        fillPath('/transactions/v1.3/credits', {}, query),
      );
      const isBought = answer.transactionsCredits?.some(
        (transaction) =>
          transaction.type === PURCHASE_TYPE &&
          transaction.amount === amount &&
          (transaction.status ?? 'succeeded') === 'succeeded' &&
          (transaction.userCreatedBy?.id ?? userRef) === userRef &&
          isNew(transaction.date),
      );
      return isBought ? {} : undefined;
    },
  };
}

const PURCHASE_TYPE = 'TRANSACTION_CREDITS_TYPE_PURCHASE_ALLOCATION';
