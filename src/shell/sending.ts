import { useState } from 'react';

import { useIsShown } from '#/components/is-shown';
import { isRefusal, SenderGone } from '#/rules/exceptions';

import { useRefetchFamilies } from './cache-resets';
import { useAccountUserId } from './queries';
import { getPlatformTime, getStatus } from './requests';
import { useWatchMember } from './session';
import { forgetUnanswered, readUnanswered, rememberUnanswered } from './unanswered';

/** What is asked for again after a change, by what it moved and how the paths begin. */
const families = {
  account: ['/auth/'],
  applications: ['/benefits/applications/'],
  blocks: ['/chats/', '/memberships/', '/users/'],
  bookings: ['/resources/', '/room_bookings/'],
  events: ['/events/'],
  feed: ['/feed/posts/', '/feed/v1.0/hashtags'],
  locks: ['/integrations/'],
  // Not the list of a location's members: it can be long, and no screen reads a balance there.
  money: ['/billing/', '/companies/', '/credit_options/', '/memberships/v1.4', '/transactions/', '/users/'],
  people: ['/companies/', '/membership_requests/', '/memberships/'],
  shop: ['/shop/'],
  subscriptions: ['/companies/', '/memberships/', '/resources/', '/subscriptions/'],
  tickets: ['/support/'],
  visits: ['/visitors/'],
};

export type Moved = keyof typeof families;

/** Asks again for what is in view of all that a change has moved. */
export function useRefetchMoved() {
  const refetchFamilies = useRefetchFamilies();
  return (moves: Moved[]) => refetchFamilies(moves.flatMap((moved) => families[moved]));
}

/** Whether a record dates from a press or later. */
export type IsNew = (date: string | null | undefined) => boolean;

export function getIsNew(since = getPlatformTime()): IsNew {
  return (date) => Date.parse(date ?? '') >= since - TOLERANCE;
}

/** A platform's machines do not agree to the second. */
const TOLERANCE = 2000;

type Sending<Result, Known = void> = {
  /** All that was chosen and typed. The same again, soon after an answer got lost, is looked for before it is sent. */
  what: unknown;
  /**
   * What `send` needs to know, such as the record that is to change as the platform has it by now, or to have done
   * before. When it fails nothing is sent.
   */
  prepare?: () => Promise<Known>;
  /** Without a result it counts as unanswered. */
  send: (known: Known) => Promise<Result | null | undefined>;
  /**
   * What the platform has of it: a record whose date `isNew`, or one that is now as wanted. Nothing when it was not
   * done.
   */
  find: (isNew: IsNew) => Promise<Result | null | undefined>;
  moves: Moved[];
  /** Who presses again after a failure wants it to go out at once: one look has to do, also while it is looked for. */
  isQuick?: boolean;
  /** Whoever left before the answer sees it once they come back, and means one more by the same again. */
  isRepeatable?: boolean;
};

/**
 * Sends what creates or changes something, once, and tells truly how that went: when its answer gets lost it looks for
 * the outcome. What it moves is asked for again wherever it is in view.
 */
export function useSendOnce() {
  const userId = useAccountUserId();
  const refetchMoved = useRefetchMoved();
  const isShown = useIsShown();
  const watchMember = useWatchMember();
  const [isUncertain, setIsUncertain] = useState(false);

  const sendOnce = async <Result, Known = void>({
    isRepeatable,
    what,
    moves,
    ...way
  }: Sending<Result, Known>): Promise<Result> => {
    const key = JSON.stringify([userId, what]);
    const member = watchMember();
    const lastTurn = lastTurns.get(key);
    const takeTurn = async () => {
      if (!way.isQuick) await lastTurn?.catch(() => undefined);
      return findOrSend(key, way, member, setIsUncertain);
    };
    const turn = takeTurn();
    lastTurns.set(key, turn);
    try {
      await turn;
      if (isRepeatable || isShown.current) forgetUnanswered(key);
    } catch {
      // It is told below, to those whom it concerns.
    }
    // Once whoever sent it has shown the answer.
    setTimeout(() => refetchMoved(moves));
    const isLast = lastTurns.get(key) === turn;
    if (isLast) lastTurns.delete(key);
    // Who has left the form, and begun again meanwhile, is told there, and only there.
    if (!isLast && !isShown.current) return new Promise(() => {});
    if (member.hasLeft()) throw new SenderGone();
    return turn;
  };

  return {
    /** Nothing could be found out, so it may be done: what is wanted must not change now. */
    isUncertain,
    sendOnce,
    /** The same where no answer is of use: `isDone` reads how it stands. */
    doOnce: ({ isDone, send, ...sending }: Doing) =>
      sendOnce({
        ...sending,
        send: async () => {
          await send();
          return true;
        },
        find: isDone,
      }),
  };
}

type Doing = Pick<Sending<unknown>, 'isRepeatable' | 'moves' | 'what'> & {
  send: () => Promise<unknown>;
  isDone: (isNew: IsNew) => Promise<boolean | undefined>;
};

/** For what was to delete or cancel a record: the platform no longer has it. */
export async function isGone(read: () => Promise<unknown>): Promise<boolean> {
  try {
    await read();
    return false;
  } catch (error) {
    if (getStatus(error) === 404) return true;
    throw error;
  }
}

// By what is sent: the member may leave a form while it is on its way, and begin again.
const lastTurns = new Map<string, Promise<unknown>>();

async function findOrSend<Result, Known>(
  key: string,
  { find, isQuick, prepare, send }: Pick<Sending<Result, Known>, 'find' | 'isQuick' | 'prepare' | 'send'>,
  member: { hasLeft: () => boolean; isKnown: () => boolean },
  setIsUncertain: (isUncertain: boolean) => void,
): Promise<Result> {
  const earlier = readUnanswered(key);
  const since = earlier ?? getPlatformTime();
  const lookUntil = async (end?: number) => {
    try {
      const done = await repeat(() => find(getIsNew(since)), end);
      setIsUncertain(false);
      return done;
    } catch (error) {
      setIsUncertain(true);
      throw error;
    }
  };
  if (earlier !== undefined) {
    const done = await lookUntil(isQuick ? 0 : since + SEARCH);
    if (isFound(done)) return done;
  }
  const known = (await prepare?.()) as Known;
  // It would be sent in the name of whoever is here now.
  if (!member.isKnown()) await repeat(async () => member.isKnown());
  if (member.hasLeft()) throw new SenderGone();
  rememberUnanswered(key, since);
  let failure: unknown;
  try {
    const result = await send(known);
    if (isFound(result)) return result;
    failure = new Error('The answer does not hold what was sent.');
  } catch (error) {
    failure = error;
  }
  const isRefused = isRefusal(failure);
  // Refused is also what is done already: by an earlier press, or by somebody else.
  if (!isRefused || earlier !== undefined || doneAlready.has(getStatus(failure))) {
    const done = await lookUntil(isRefused ? 0 : undefined).catch(() => undefined);
    if (isFound(done)) return done;
  }
  if (isRefused) {
    forgetUnanswered(key);
    setIsUncertain(false);
  } else rememberUnanswered(key, since);
  throw failure;
}

const doneAlready = new Set<number | undefined>([403, 404, 409, 410]);

/** Banks and busy platforms may still be at it when the answer is lost. */
const SEARCH = 15_000;
const PATIENCE = 10_000;

/** Looks at least once, and then again and again, a little later each time. Fails when the last look did. */
export async function repeat<Found>(
  look: () => Promise<Found>,
  end = getPlatformTime() + SEARCH,
): Promise<Found> {
  for (let pause = 1000; ; pause *= 1.5) {
    const began = getPlatformTime();
    const isLast = began + pause > end;
    try {
      const found = await Promise.race([
        look(),
        wait(PATIENCE).then(() => Promise.reject(new Error('No answer.'))),
      ]);
      if (isFound(found) || isLast) return found;
    } catch (error) {
      if (isLast) throw error;
    }
    await wait(pause);
    // An app in the background sleeps, and its connection is not there at once.
    if (getPlatformTime() - began > PATIENCE + 2 * pause) end = getPlatformTime() + SEARCH;
  }
}

function isFound<Found>(found: Found | null | undefined): found is Found {
  return found != null && found !== false;
}

const wait = (time: number) => new Promise<void>((resolve) => setTimeout(resolve, time));
