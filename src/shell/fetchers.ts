import { useNetwork } from './queries';
import { makeNetworkFetchers } from './requests';

/** Requests that change something, and reads that are no queries of the cache. */
export function useNetworkFetchers() {
  return makeNetworkFetchers(useNetwork().id);
}
