import { useEffect, useState } from 'react';
import type { Middleware } from 'swr';

import { isRefusal } from '#/rules/exceptions';
import { fillPath } from '#/rules/paths';
import { sortPlans } from '#/rules/plans';
import type { CheckoutQuote, PaymentMethod } from '#/rules/records/checkout';
import type { Plan, Subscription } from '#/rules/records/plans';
import type { TransactionMoney } from '#/rules/records/transactions';
import { useRefetchFamilies } from '#/shell/cache-resets';
import { useEditRecords } from '#/shell/cached-records';
import { PAYMENT_TIMEOUT, useNetworkFetchers } from '#/shell/fetchers';
import { usePagedItems } from '#/shell/pages';
import { fetchForCache, useQuery } from '#/shell/request-cache';
import { getErrorWithFields, isAbortError, type RequestOptions } from '#/shell/requests';

import { getAmounts } from './payment-methods';

export function useQuoteAnswer<Quote extends CheckoutQuote<unknown>>(path: string | undefined) {
  const { data, error, isValidating, retry } = useQuery<Quote>(path, {
    revalidateOnFocus: false,
    use: [abortMiddleware],
  });
  const { editAnswer } = useEditRecords();
  const refetchFamilies = useRefetchFamilies();
  // A known price stays if its refetch fails without a refusal.
  const isHarmless = isAbortError(error) || (data !== undefined && !isRefusal(error));
  return {
    answer: data,
    error: isHarmless ? undefined : error,
    isLoading: isValidating,
    retry,
    async confirmPrice(method: PaymentMethod | undefined) {
      if (!path) return;
      const now = await fetchForCache<Quote>(path).catch((error: unknown) => {
        // The form then shows the reason. The page below may be outdated, too, or the session over.
        if (isRefusal(error)) refetchFamilies(['/']);
        throw error;
      });
      const shown = getAmounts(data, method);
      // Less is fine, but an amount that is now 0 is bought in another way.
      const isExpected = (amount: number, index: number) =>
        amount === shown[index] || (amount > 0 && amount < shown[index]!);
      if (getAmounts(now, method).every(isExpected)) return;
      editAnswer<Quote>(path, () => now);
      throw getErrorWithFields({ details: { exception: 'EXCEPTION_BOOKING_PRICE_IS_NOT_VALID' } });
    },
  };
}

const abortMiddleware: Middleware = (useNext) =>
  function useAbortable(key, fetcher, options) {
    const [controllers] = useState(() => new Map<unknown, AbortController>());
    useEffect(
      () => () => {
        controllers.get(key)?.abort();
        controllers.delete(key);
      },
      [controllers, key],
    );
    const fetchWithSignal = (path: string) => {
      const controller = new AbortController();
      controllers.set(path, controller);
      return (fetcher as (path: string, options: RequestOptions) => never)(path, {
        signal: controller.signal,
      });
    };
    return useNext(key, fetcher && (fetchWithSignal as unknown as typeof fetcher), options);
  };

export const getPlansPath = (locationRef: string) => fillPath('/plans/v1', {}, { locationRef });

export function usePlans(locationId: string) {
  const { items, ...list } = usePagedItems<Plan>(getPlansPath(locationId), 'plans', { loadsAll: true });
  return { ...list, plans: sortPlans(items.filter(({ selfSignup }) => selfSignup?.enabled)) };
}

export type PlanPurchased = {
  subscription?: Subscription | null;
  paymentUrl?: string | null;
};

export function useBuyPlan(planRef: string) {
  const { fetchNetworkPost } = useNetworkFetchers();
  return (body: object) =>
    fetchNetworkPost<PlanPurchased>(
      fillPath('/subscriptions/v1.0/purchase', {}, { planRef }),
      body,
      PAYMENT_TIMEOUT,
    );
}

export function useIsCharged() {
  const { fetchNetworkGet } = useNetworkFetchers();
  return async (id: string | null | undefined): Promise<boolean> => {
    if (!id) return false;
    const path = fillPath('/transactions/v1.0/money/:id', { id });
    const { transaction } = await fetchNetworkGet<{ transaction?: TransactionMoney }>(path);
    return transaction?.status === 'APPROVED';
  };
}
