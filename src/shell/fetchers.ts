import { CalledOffError } from '#/rules/exceptions';

import { useRefetchFamilies } from './cache-resets';
import { useNetwork } from './queries';
import { makeNetworkFetchers } from './requests';
import { useIsStillSignedIn } from './session';

/** For payments: banks are slow, and after a timeout nobody knows what was paid. */
export const PAYMENT_TIMEOUT = { timeout: 180_000 };

/** For uploads and background requests: a failure refetches nothing. */
export const useQuietFetchers = () => makeNetworkFetchers(useNetwork().id);

/**
 * For a member's changes. A failure refetches what is in view, since the platform may have carried out the
 * change. Once the member has signed out, changes throw `CalledOffError`.
 */
export function useNetworkFetchers() {
  const { fetchNetworkGet, ...changes } = useQuietFetchers();
  const refetchFamilies = useRefetchFamilies();
  const isStillSignedIn = useIsStillSignedIn();

  const follow = <Fetcher extends (...request: never[]) => Promise<unknown>>(fetcher: Fetcher) =>
    (async (...request: never[]) => {
      if (!isStillSignedIn()) throw new CalledOffError();
      const answer = fetcher(...request);
      await answer.catch(() => refetchFamilies(['/']));
      if (!isStillSignedIn()) throw new CalledOffError();
      return answer;
    }) as Fetcher;

  return {
    fetchNetworkGet,
    fetchNetworkDelete: follow(changes.fetchNetworkDelete),
    fetchNetworkPatch: follow(changes.fetchNetworkPatch),
    fetchNetworkPost: follow(changes.fetchNetworkPost),
    fetchNetworkPut: follow(changes.fetchNetworkPut),
  };
}
