import { useRef, useState } from 'react';

import { isRefusal } from '#/rules/exceptions';

/** A purchase that the platform has, by what tells it apart from others. */
export type Found<Made> = { id: string; made: Made };

/**
 * Makes a purchase once, also when its answer gets lost: `list` gives those that could be it, and one that was not
 * there before is. While that can't be found out, nothing more is bought.
 */
export function useSinglePurchase<Made>() {
  /** A purchase whose answer is still missing. The next one may be of something else, and has a list of its own. */
  const missing = useRef<{ list: () => Promise<Found<Made>[]>; known: Set<string> }>(undefined);
  const [isUncertain, setIsUncertain] = useState(false);
  return {
    /** What is wanted must not change now: it may have been bought. */
    isUncertain,
    async buyOnce(make: () => Promise<Made>, list: () => Promise<Found<Made>[]>): Promise<Made> {
      const present = await list();
      const earlier = missing.current && findNew(await missing.current.list(), missing.current.known);
      missing.current = undefined;
      setIsUncertain(false);
      if (earlier) return earlier;
      const known = new Set(present.map(({ id }) => id));
      try {
        return await make();
      } catch (error) {
        if (isRefusal(error)) throw error;
        const found = await list().catch(() => undefined);
        const lost = found && findNew(found, known);
        if (lost) return lost;
        // The platform may still be at it.
        missing.current = { list, known };
        setIsUncertain(found === undefined);
        throw error;
      }
    },
  };
}

function findNew<Made>(found: Found<Made>[], known: Set<string>): Made | undefined {
  return found.find(({ id }) => !known.has(id))?.made;
}
