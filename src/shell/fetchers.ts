import { useNetwork } from './queries';
import { makeNetworkFetchers } from './requests';

/** For payments: banks are slow, and after a timeout nobody knows what was paid. */
export const PAYMENT_TIMEOUT = { timeout: 180_000 };

/** For changes, and for reads outside the request cache. */
export function useNetworkFetchers() {
  return makeNetworkFetchers(useNetwork().id);
}
