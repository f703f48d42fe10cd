import { useEffect, useState } from 'react';
import type { Middleware } from 'swr';

import { OfferChangedError } from '#/rules/exceptions';
import { fillPath } from '#/rules/paths';
import { sortPlans } from '#/rules/plans';
import { paymentTypeIsCredits, paymentTypeIsDayPasses } from '#/rules/prices';
import type { CheckoutQuote, PaymentMethod } from '#/rules/records/checkout';
import type { Company, Membership } from '#/rules/records/memberships';
import type { PaymentType } from '#/rules/records/payments';
import type { Plan, Subscription } from '#/rules/records/plans';
import { useEditRecords } from '#/shell/cached-records';
import { PAYMENT_TIMEOUT, useNetworkFetchers } from '#/shell/fetchers';
import { usePagedItems } from '#/shell/pages';
import { getCompanyPath, MEMBERSHIPS_MY_PATH, type MembershipsMy } from '#/shell/queries';
import { fetchCached, useQuery } from '#/shell/request-cache';
import { isAbortError, type RequestOptions } from '#/shell/requests';
import type { IsNew } from '#/shell/sending';

/** Requests the price and payment methods of a purchase. */
export function useQuoteAnswer<Quote extends CheckoutQuote<unknown>>(path: string | undefined) {
  const { data, error, isValidating, retry } = useQuery<Quote>(path, {
    revalidateOnFocus: false,
    use: [abortMiddleware],
  });
  const { editAnswer } = useEditRecords();
  return {
    answer: data,
    error: isAbortError(error) ? undefined : error,
    isLoading: isValidating,
    retry,
    /** Refetches before buying. Throws if the price has changed; the button then shows the new one. */
    async confirmPrice(method: PaymentMethod | undefined) {
      if (!path) return;
      const now = await fetchCached<Quote>(path).catch((refusal: unknown) => {
        retry();
        throw refusal;
      });
      editAnswer<Quote>(path, () => now);
      const amounts = getAmounts(method?.type);
      if (JSON.stringify(now, amounts) !== JSON.stringify(data, amounts)) throw new OfferChangedError();
    },
  };
}

/** The quote's fields that hold a payment type's price. */
function getAmounts(type: PaymentType | undefined): string[] {
  if (paymentTypeIsCredits(type)) return ['price', 'credits', 'amount'];
  if (paymentTypeIsDayPasses(type)) return ['price', 'dayPasses', 'amount'];
  return ['price', 'proratedInterval', 'money', 'grossAmount', 'moneyGrossAmount', 'currencyCode'];
}

/** Aborts a request when the key changes or the screen unmounts. */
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

/** All plans of a location. */
export const getPlansPath = (locationRef: string) => fillPath('/plans/v1', {}, { locationRef });

/** The plans of a location that are sold in the app. */
export function usePlans(locationId: string) {
  const { items, ...list } = usePagedItems<Plan>(getPlansPath(locationId), 'plans', { loadsAll: true });
  return { ...list, plans: sortPlans(items.filter(({ selfSignup }) => selfSignup?.enabled)) };
}

/** The new subscription, and its payment page if it is unpaid. */
export type PlanPurchased = {
  subscription?: Subscription | null;
  paymentUrl?: string | null;
};

/** Buys a plan for the member or the company, and looks up the outcome. */
export function usePlanRequests({
  organizationId,
  plan,
}: {
  organizationId: string;
  plan: Plan | undefined;
}) {
  const { fetchNetworkGet, fetchNetworkPost } = useNetworkFetchers();

  /** Fetches the company or membership that subscribes. */
  const fetchBuyer = async (isBusiness: boolean): Promise<Company | Membership | undefined> => {
    const { memberships } = await fetchNetworkGet<MembershipsMy>(MEMBERSHIPS_MY_PATH);
    const membership = memberships?.find(({ organizationRef }) => organizationRef === organizationId);
    const companyId = membership?.companyRef;
    if (!isBusiness || !companyId) return isBusiness ? undefined : membership;
    return (await fetchNetworkGet<{ company?: Company }>(getCompanyPath(companyId))).company;
  };

  return {
    fetchBuyer,
    async buy(body: object): Promise<PlanPurchased | undefined> {
      const path = fillPath('/subscriptions/v1.0/purchase', {}, { planRef: plan?.id ?? '' });
      const answer = await fetchNetworkPost<PlanPurchased | undefined>(path, body, PAYMENT_TIMEOUT);
      return answer?.subscription ? answer : undefined;
    },
    /** Looks up a new subscription, or its unpaid purchase. */
    async findBought(
      isBusiness: boolean,
      isNew: IsNew,
      /** Saved methods pay at once: an unpaid purchase is another one. */
      isSaved = false,
    ): Promise<PlanPurchased | undefined> {
      const { subscription, subscriptionPending } = (await fetchBuyer(isBusiness)) ?? {};
      const isBought = subscription?.items?.some(
        (item) => isNew(item.createDate) && (!item.plan || item.plan.title === plan?.title),
      );
      if (isBought) return { subscription };
      const paymentUrl = subscriptionPending?.paymentRequest?.url;
      return paymentUrl && !isSaved ? { paymentUrl } : undefined;
    },
  };
}
