import { useEffect, useState } from 'react';
import type { Middleware } from 'swr';

import { fillPath } from '#/rules/paths';
import type { CheckoutQuote } from '#/rules/records/checkout';
import type { Company, Membership } from '#/rules/records/memberships';
import type { Subscription } from '#/rules/records/plans';
import { useRefetchFamilies } from '#/shell/cache-resets';
import { useNetworkFetchers } from '#/shell/fetchers';
import { MEMBERSHIPS_MY_PATH, type MembershipsMy } from '#/shell/queries';
import { useQuery } from '#/shell/request-cache';
import { isAbortError, type RequestOptions } from '#/shell/requests';

/** What a purchase costs, and how it can be paid. */
export function useQuoteAnswer<Quote extends CheckoutQuote<unknown>>(path: string | undefined) {
  const { data, error, isValidating } = useQuery<Quote>(path, {
    revalidateOnFocus: false,
    use: [abortMiddleware],
  });
  return { answer: data, error: isAbortError(error) ? undefined : error, isLoading: isValidating };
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

/** What a plan purchase begins, and where it is still to be paid. */
export type PlanPurchased = {
  subscription?: Subscription | null;
  paymentUrl?: string | null;
  /** Before the request. */
  since: number;
};

/** Buying a plan for a member or for the company, and finding out how that went. */
export function usePlanRequests({ organizationId }: { organizationId: string }) {
  const { fetchNetworkGet, fetchNetworkPost } = useNetworkFetchers();
  const refetchFamilies = useRefetchFamilies();

  /** Whose subscription it is, as the platform has it now. */
  const fetchAccount = async (isBusiness: boolean): Promise<Company | Membership | undefined> => {
    const { memberships } = await fetchNetworkGet<MembershipsMy>(MEMBERSHIPS_MY_PATH);
    const membership = memberships?.find(({ organizationRef }) => organizationRef === organizationId);
    const companyId = membership?.companyRef;
    if (!isBusiness || !companyId) return isBusiness ? undefined : membership;
    const path = fillPath('/companies/v1.1/:companyId', { companyId });
    return (await fetchNetworkGet<{ company?: Company }>(path)).company;
  };
  // The clocks of the phone and of the platform differ a little.
  const isBegun = (account: Company | Membership | undefined, since: number) =>
    account?.subscription?.items?.some(({ createDate }) => Date.parse(createDate ?? '') > since - 60_000) ??
    false;

  return {
    async buyPlan(planRef: string, body: object): Promise<PlanPurchased> {
      const since = Date.now();
      const path = fillPath('/subscriptions/v1.0/purchase', {}, { planRef });
      const answer = await fetchNetworkPost<Omit<PlanPurchased, 'since'> | undefined>(path, body);
      if (!answer?.subscription) throw new Error('The answer holds no subscription.');
      return { ...answer, since };
    },
    /** A purchase since then whose answer did not arrive. */
    async findBought(isBusiness: boolean, since: number): Promise<PlanPurchased | undefined> {
      const account = await fetchAccount(isBusiness);
      if (isBegun(account, since)) return { subscription: account?.subscription, since };
      const paymentUrl = account?.subscriptionPending?.paymentRequest?.url;
      return paymentUrl ? { paymentUrl, since } : undefined;
    },
    isPaid: async (isBusiness: boolean, { since }: PlanPurchased) =>
      isBegun(await fetchAccount(isBusiness), since),
    /** Memberships and companies say what is subscribed. */
    refetchSubscriptions: () => refetchFamilies([MEMBERSHIPS_MY_PATH, '/companies/']),
  };
}
