import { useState } from 'react';

import { useIsMounted } from '#/components/is-mounted';
import { MINUTE } from '#/rules/dates';
import { isRefusal, CalledOffError } from '#/rules/exceptions';

import { useRefetchMoved, type Moved } from './families';
import { PAYMENT_TIMEOUT } from './fetchers';
import { useAccountUserId } from './queries';
import { getPlatformTime, getStatus } from './requests';
import { useWatchMember } from './session';
import { getHash, readUnanswered, writeUnanswered } from './unanswered';

/** Whether a record was created after the press. */
export type IsNew = (date: string | null | undefined) => boolean;

export function getIsNew(since = getPlatformTime()): IsNew {
  return (date) => Date.parse(date ?? '') >= since - TOLERANCE;
}

/** The platform's servers differ by about a second. */
const TOLERANCE = 2000;

type Sending<Result, Known = void> = {
  /** Identifies the request for retries: after a lost response it is looked up before it is sent again. */
  what: unknown;
  /** Runs before `send`, which gets its result, such as the record to change. If it throws, nothing is sent. */
  prepare?: () => Promise<Known>;
  /** No result counts as a lost response. */
  send: (known: Known) => Promise<Result | null | undefined>;
  /** Looks up the outcome: a record whose date `isNew`, or one that has the change. */
  find: (isNew: IsNew) => Promise<Result | null | undefined>;
  /** What to refetch afterwards. */
  moves: Moved[];
  /** A retry doesn't wait for the previous attempt. */
  isQuick?: boolean;
  /** For what costs money, so that nothing is paid twice. */
  purchase?: {
    /** Other choices, such as a comment: if changed, a repeated purchase asks first. */
    details?: unknown;
    /** Asks before buying again what was bought or may yet go through. */
    askAgain: () => Promise<boolean>;
    /** Unpaid purchases are remembered until `forget`: the next press continues them. */
    getPaymentPath: (result: Result) => string | null | undefined;
  };
};

/**
 * Creates or changes something exactly once. A request is remembered until its outcome is known: it was found, it was
 * refused, or nothing was found after `PAYMENT_TIMEOUT`. Until then the same request is looked up before it is sent.
 */
export function useSendOnce() {
  const userId = useAccountUserId();
  const refetchMoved = useRefetchMoved();
  const isMounted = useIsMounted();
  const watchMember = useWatchMember();
  const [isUncertain, setIsUncertain] = useState(false);
  const getKey = (what: unknown) => JSON.stringify([userId, what]);
  /** With `isAsking`, a repeat within minutes asks first. */
  const forget = (what: unknown, { isAsking = false } = {}) =>
    writeUnanswered(getKey(what), isAsking ? { until: getLastResponseTime() } : undefined);

  const sendOnce = async <Result, Known = void>({ what, moves, ...way }: Sending<Result, Known>) => {
    const key = getKey(what);
    const member = watchMember();
    const lastTurn = lastTurns.get(key);
    const takeTurn = async () => {
      if (!way.isQuick) await lastTurn?.catch(() => undefined);
      return findOrSend(key, way, member, setIsUncertain);
    };
    const turn = takeTurn();
    lastTurns.set(key, turn);
    try {
      const result = await turn;
      const path = way.purchase?.getPaymentPath(result);
      if (path) writeUnanswered(key, { ...readUnanswered(key), until: 0, page: getHash(path) });
      // If unmounted, nobody saw it.
      else forget(what, { isAsking: Boolean(way.purchase) && !isMounted.current });
    } catch {
      // `return turn` throws it.
    }
    // After the caller has shown the result.
    setTimeout(() => refetchMoved(moves));
    const isLast = lastTurns.get(key) === turn;
    if (isLast) lastTurns.delete(key);
    // The form was closed and sent again: only the newer call reports a result.
    if (!isLast && !isMounted.current) return new Promise<never>(() => {});
    if (member.hasLeft()) throw new CalledOffError();
    return turn;
  };

  return {
    /** The outcome is unknown, and it may have gone through: keep the form locked. */
    isUncertain,
    sendOnce,
    /** For an unpaid purchase. */
    forget,
    /** Like `sendOnce`, for requests without a result: `isDone` reads how it stands. */
    doOnce: ({ isDone, send, ...sending }: Doing) =>
      sendOnce({ ...sending, send: () => send().then(() => true), find: isDone }),
  };
}

type Doing = Pick<Sending<unknown>, 'moves' | 'what'> & {
  send: () => Promise<unknown>;
  isDone: (isNew: IsNew) => Promise<boolean | undefined>;
};

/** Whether a record was deleted: reading it gives a 404. */
export async function isGone(read: () => Promise<unknown>): Promise<boolean> {
  try {
    await read();
    return false;
  } catch (error) {
    if (getStatus(error) === 404) return true;
    throw error;
  }
}

// By key, not by form: a form can be closed during its request and sent again.
const lastTurns = new Map<string, Promise<unknown>>();

async function findOrSend<Result, Known>(
  key: string,
  { find, prepare, purchase, send }: Pick<Sending<Result, Known>, 'find' | 'prepare' | 'purchase' | 'send'>,
  member: { hasLeft: () => boolean; isKnown: () => boolean },
  setIsUncertain: (isUncertain: boolean) => void,
): Promise<Result> {
  const look = async (since: number, end?: number) => {
    // Stays true if the look fails.
    setIsUncertain(true);
    const done = await pollUntilFound(() => find(getIsNew(since)), end);
    setIsUncertain(false);
    return done;
  };
  const earlier = readUnanswered(key);
  const done = earlier?.since ? await look(earlier.since, 0) : undefined;
  const details = getHash(JSON.stringify([purchase?.details]));
  const isRetry = earlier?.details === details && getPlatformTime() < (earlier.since ?? 0) + RETRY_TIME;
  if (isFound(done) && isRetry) return done;
  const isOnItsWay = earlier && getPlatformTime() < earlier.until;
  const isBought = isFound(done) ? !purchase?.getPaymentPath(done) : isOnItsWay;
  if (purchase && isBought && !(await purchase.askAgain())) throw new CalledOffError();
  const known = (await prepare?.()) as Known;
  // It would be sent in another member's name.
  if (!member.isKnown()) await pollUntilFound(async () => member.isKnown());
  if (member.hasLeft()) throw new CalledOffError();
  const since = (isOnItsWay && isRetry && earlier.since) || getPlatformTime();
  writeUnanswered(key, { since, until: getLastResponseTime(), details });
  let failure: unknown;
  try {
    const result = await send(known);
    if (isFound(result)) return result;
    failure = new Error('The response does not hold what was sent.');
  } catch (error) {
    failure = error;
  }
  const isRefused = isRefusal(failure);
  // A refusal may mean that it was already done, by an earlier press or by somebody else.
  if (!isRefused || isOnItsWay || doneAlready.has(getStatus(failure))) {
    const found = await look(since, isRefused ? 0 : undefined).catch(() => undefined);
    if (isFound(found)) return found;
  }
  if (isRefused) {
    writeUnanswered(key, earlier);
    setIsUncertain(false);
  }
  throw failure;
}

/** How long the same press counts as a retry. Later, the same is probably wanted once more. */
const RETRY_TIME = 60 * MINUTE;

/** When a request sent now can no longer go through. */
const getLastResponseTime = () => getPlatformTime() + PAYMENT_TIMEOUT.timeout;

const doneAlready = new Set<number | undefined>([403, 404, 409, 410]);

/** How long to look for a lost outcome while the member waits. */
const SEARCH_TIME = 15_000;
const LOOK_TIMEOUT = 10_000;

/** Looks at least once, then again with growing pauses until `end`. Throws if the last look did. */
export async function pollUntilFound<Found>(
  look: () => Promise<Found>,
  end = getPlatformTime() + SEARCH_TIME,
): Promise<Found> {
  for (let pause = 1000; ; pause *= 1.5) {
    const began = getPlatformTime();
    const isLast = began + pause > end;
    try {
      const found = await Promise.race([
        look(),
        wait(LOOK_TIMEOUT).then(() => Promise.reject(new Error('No response.'))),
      ]);
      if (isFound(found) || isLast) return found;
    } catch (error) {
      if (isLast) throw error;
    }
    await wait(pause);
    // The app was in the background, and may not be connected again yet.
    if (getPlatformTime() - began > LOOK_TIMEOUT + 2 * pause) end = getPlatformTime() + SEARCH_TIME;
  }
}

function isFound<Found>(found: Found | null | undefined): found is Found {
  return found != null && found !== false;
}

const wait = (time: number) => new Promise<void>((resolve) => setTimeout(resolve, time));
