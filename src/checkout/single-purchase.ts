import { useEffect, useRef, useState } from 'react';

import { isRefusal } from '#/rules/exceptions';
import { useAccountUserId } from '#/shell/queries';

/** A purchase that the platform has, by what tells it apart from others. */
export type Found<Made> = { id: string; made: Made };

/** A purchase of which the member does not know yet how it went. */
type Unseen<Made> = {
  /** What its form alone has. */
  form: object;
  /** When it was answered, or given up. */
  endTime: number;
  /** As the member wanted to pay then. */
  list: () => Promise<Found<Made>[]>;
  known: Set<string>;
};

// Both by who buys what: the member may leave the form meanwhile, and begin again.
const allUnseen = new Map<string, Unseen<unknown>>();
const lastTurns = new Map<string, Promise<unknown>>();

/** Milliseconds after its end. Who begins the same again later wants one more. */
const MEMORY = 5 * 60_000;

/**
 * Makes a purchase once, also when its answer gets lost or the form is left before: `list` gives those that could be it,
 * and one that was not there before is. While that can't be found out, nothing more is bought.
 */
export function useSinglePurchase<Made>(subject: string | undefined) {
  const key = `${useAccountUserId()} ${subject}`;
  const isShown = useRef(false);
  const [isUncertain, setIsUncertain] = useState(false);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  const findOrMake = async (make: () => Promise<Made>, list: () => Promise<Found<Made>[]>): Promise<Made> => {
    const known = new Set((await list()).map(({ id }) => id));
    const last = allUnseen.get(key) as Unseen<Made> | undefined;
    if (last && (last.form === isShown || Date.now() - last.endTime < MEMORY)) {
      const earlier = findNew(await last.list(), last.known);
      if (earlier) return earlier;
    }
    const purchase: Unseen<Made> = { form: isShown, endTime: Infinity, list, known };
    allUnseen.set(key, purchase);
    setIsUncertain(false);
    try {
      return await make();
    } catch (error) {
      if (isRefusal(error)) {
        allUnseen.delete(key);
        throw error;
      }
      const found = await list().catch(() => undefined);
      const lost = found && findNew(found, known);
      if (lost) return lost;
      // The platform may still be at it.
      setIsUncertain(found === undefined);
      throw error;
    } finally {
      purchase.endTime = Date.now();
    }
  };

  return {
    /** What is wanted must not change now: it may have been bought. */
    isUncertain,
    buyOnce(make: () => Promise<Made>, list: () => Promise<Found<Made>[]>): Promise<Made> {
      const lastTurn = lastTurns.get(key);
      const takeTurn = async () => {
        await lastTurn?.catch(() => undefined);
        const made = await findOrMake(make, list);
        if (isShown.current) allUnseen.delete(key);
        return made;
      };
      const turn = takeTurn();
      lastTurns.set(key, turn);
      const isReplaced = () => !isShown.current && lastTurns.get(key) !== turn;
      // Who has begun again meanwhile is told there, and only there.
      return turn.finally(() => (isReplaced() ? new Promise(() => {}) : undefined));
    },
  };
}

function findNew<Made>(found: Found<Made>[], known: Set<string>): Made | undefined {
  return found.find(({ id }) => !known.has(id))?.made;
}
