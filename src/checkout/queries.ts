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

/** What a purchase costs, and how it can be paid. */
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
    /** Asks once more. Fails where it costs another sum than the button says, which then tells the new one. */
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

/** What of an answer tells how much one way to pay takes. */
function getAmounts(type: PaymentType | undefined): string[] {
  if (paymentTypeIsCredits(type)) return ['price', 'credits', 'amount'];
  if (paymentTypeIsDayPasses(type)) return ['price', 'dayPasses', 'amount'];
  return ['price', 'proratedInterval', 'money', 'grossAmount', 'moneyGrossAmount', 'currencyCode'];
}

/** Gives up a request once the screen asks for something else, or is gone. */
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

/** The plans of a location that members can take up in the app. */
export function usePlans(locationId: string) {
  const { items, ...list } = usePagedItems<Plan>(getPlansPath(locationId), 'plans', { loadsAll: true });
  return { ...list, plans: sortPlans(items.filter(({ selfSignup }) => selfSignup?.enabled)) };
}

/** What a plan purchase begins, and where it is still to be paid. */
export type PlanPurchased = {
  subscription?: Subscription | null;
  paymentUrl?: string | null;
};

/** Buying a plan for a member or for the company, and finding out how that went. */
export function usePlanRequests({
  organizationId,
  plan,
}: {
  organizationId: string;
  plan: Plan | undefined;
}) {
  const { fetchNetworkGet, fetchNetworkPost } = useNetworkFetchers();

  /** Whose subscription it is, as the platform has it now. */
  const fetchBuyer = async (isBusiness: boolean): Promise<Company | Membership | undefined> => {
    const { memberships } = await fetchNetworkGet<MembershipsMy>(MEMBERSHIPS_MY_PATH);
    const membership = memberships?.find(({ organizationRef }) => organizationRef === organizationId);
    const companyId = membership?.companyRef;
    if (!isBusiness || !companyId) return isBusiness ? undefined : membership;
    return (await fetchNetworkGet<{ company?: Company }>(getCompanyPath(companyId))).company;
  };

  return {
    fetchAccount: fetchBuyer,
    async buy(body: object): Promise<PlanPurchased | undefined> {
      const path = fillPath('/subscriptions/v1.0/purchase', {}, { planRef: plan?.id ?? '' });
      const answer = await fetchNetworkPost<PlanPurchased | undefined>(path, body, PAYMENT_TIMEOUT);
      return answer?.subscription ? answer : undefined;
    },
    /** What is newly subscribed, or still to be paid for that. */
    async findBought(
      isBusiness: boolean,
      isNew: IsNew,
      /** A saved method leaves nothing to be paid: what waits is another purchase. */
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
