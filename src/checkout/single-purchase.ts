import { useEffect, useRef, useState } from 'react';

import { isRefusal } from '#/rules/exceptions';
import { useAccountUserId } from '#/shell/queries';

/** A purchase that the platform has, by what tells it apart from others. */
export type Found<Made> = { id: string; made: Made };

/** A purchase of which the member does not know yet how it went. */
type Unseen<Made> = {
  key: string;
  /** When it was answered, or given up. */
  endTime: number;
  answer: Promise<unknown>;
  /** The next purchase may be of something else, and has a list of its own. */
  list: () => Promise<Found<Made>[]>;
  known: Set<string>;
};

/** By who buys what: the member may leave the form meanwhile, and begin again. */
const allUnseen = new Map<string, Unseen<unknown>>();

/** Milliseconds after its end. Who buys the same again later wants one more. */
const MEMORY = 5 * 60_000;

/**
 * Makes a purchase once, also when its answer gets lost or the form is left before: `list` gives those that could be it,
 * and one that was not there before is. While that can't be found out, nothing more is bought.
 */
export function useSinglePurchase<Made>(subject: string | undefined) {
  const key = `${useAccountUserId()} ${subject}`;
  const unseen = useRef<Unseen<Made>>(undefined);
  const isShown = useRef(false);
  const [isUncertain, setIsUncertain] = useState(false);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  /** Nothing is left to tell of it. */
  const settle = (purchase: Unseen<Made>) => {
    if (!isShown.current) return;
    unseen.current = undefined;
    if (allUnseen.get(purchase.key) === purchase) allUnseen.delete(purchase.key);
  };
  return {
    /** What is wanted must not change now: it may have been bought. */
    isUncertain,
    async buyOnce(make: () => Promise<Made>, list: () => Promise<Found<Made>[]>): Promise<Made> {
      const present = await list();
      const last = unseen.current ?? recall<Made>(key);
      const earlier = last && (await findOut(last));
      if (last) settle(last);
      setIsUncertain(false);
      if (earlier) return earlier;
      const known = new Set(present.map(({ id }) => id));
      const answer = make();
      const purchase = { key, endTime: Infinity, answer, list, known };
      unseen.current = purchase;
      allUnseen.set(key, purchase);
      try {
        const made = await answer;
        settle(purchase);
        return made;
      } catch (error) {
        if (isRefusal(error)) {
          settle(purchase);
          throw error;
        }
        const found = await list().catch(() => undefined);
        const lost = found && findNew(found, known);
        if (lost) {
          settle(purchase);
          return lost;
        }
        // The platform may still be at it.
        setIsUncertain(found === undefined);
        throw error;
      } finally {
        purchase.endTime = Date.now();
      }
    },
  };
}

function recall<Made>(key: string): Unseen<Made> | undefined {
  const last = allUnseen.get(key);
  return last && Date.now() - last.endTime < MEMORY ? (last as Unseen<Made>) : undefined;
}

/** Gives it if it was made, and not canceled since. */
async function findOut<Made>({ answer, known, list }: Unseen<Made>): Promise<Made | undefined> {
  await answer.catch(() => undefined);
  return findNew(await list(), known);
}

function findNew<Made>(found: Found<Made>[], known: Set<string>): Made | undefined {
  return found.find(({ id }) => !known.has(id))?.made;
}
