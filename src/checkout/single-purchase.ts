import { useRef } from 'react';

import { getStatus } from '#/shell/requests';

/**
 * Makes a purchase once. When its answer gets lost, `findMade` looks for one that was made since then, and fails where
 * that is unknown. Until it is known, nothing more is bought.
 */
export function useSinglePurchase<Made>() {
  const findLost = useRef<() => Promise<Made | undefined>>(undefined);
  return async (
    make: () => Promise<Made>,
    findMade: (since: number) => Promise<Made | undefined>,
  ): Promise<Made> => {
    // The last try may have been made after all.
    const earlier = await findLost.current?.();
    if (earlier) return earlier;
    const since = Date.now();
    try {
      return await make();
    } catch (error) {
      if (isRefusal(error)) throw error;
      const find = () => findMade(since);
      findLost.current = find;
      const lost = await find().catch(() => undefined);
      if (lost) return lost;
      throw error;
    }
  };
}

/** The platform said no. Anything else may have happened after the purchase was made. */
function isRefusal(error: unknown): boolean {
  const status = getStatus(error);
  return status !== undefined && status >= 400 && status < 500;
}
