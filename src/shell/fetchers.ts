import { useNetwork } from './queries';
import { makeNetworkFetchers } from './requests';

/** For whatever is paid: banks take their time, and whoever gives up too early does not know what was paid. */
export const PAYMENT_TIMEOUT = { timeout: 180_000 };

/** Requests that change something, and reads that are no queries of the cache. */
export function useNetworkFetchers() {
  return makeNetworkFetchers(useNetwork().id);
}
