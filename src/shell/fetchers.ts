import { CalledOffError } from '#/rules/exceptions';

import { useRefetchFamilies } from './cache-resets';
import { useNetwork } from './queries';
import { makeNetworkFetchers } from './requests';
import { useIsStillSignedIn } from './session';

/** For payments: banks are slow, and after a timeout nobody knows what was paid. */
export const PAYMENT_TIMEOUT = { timeout: 180_000 };

/** For uploads, and requests that no member waits for: a failure changes nothing on the screen. */
export const useQuietFetchers = () => makeNetworkFetchers(useNetwork().id);

/**
 * For changes, and for reads outside the request cache. A failed change refetches what is in view: the record may
 * have changed meanwhile, or the change may have been carried out although its response got lost.
 */
export function useNetworkFetchers() {
  const { fetchNetworkGet, ...changes } = makeNetworkFetchers(useNetwork().id);
  const refetchFamilies = useRefetchFamilies();
  const isStillSignedIn = useIsStillSignedIn();

  const follow = <Fetcher extends (...request: never[]) => Promise<unknown>>(fetcher: Fetcher) =>
    (async (...request: never[]) => {
      // It would be sent in another member's name.
      if (!isStillSignedIn()) throw new CalledOffError();
      const answer = fetcher(...request);
      await answer.catch(() => refetchFamilies(['/']));
      // Nobody is left to tell.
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
