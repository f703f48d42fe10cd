import { useRef, useState } from 'react';

import { alertError } from '#/device/alerts';
import {
  getAlertErrorOptions,
  getExceptionCode,
  type ExceptionCode,
  OfferChangedError,
  CalledOffError,
} from '#/rules/exceptions';
import type { Message } from '#/rules/intl';

import { useIntl } from './intl';
import { useIsMounted } from './is-mounted';
import { useScreenTitleRef } from './screen-title';

/** Texts of a task's own for what the platform may answer, each of one or more sentences. */
export type RefusalTexts = Partial<Record<ExceptionCode, Message | Message[]>>;

/**
 * What a press starts and the platform may refuse: the button waits while `isRunning`, and an alert tells the member
 * why it failed, in words of the task's own where it has some. The log has it behind `failureText`. Answers whether
 * it was done: a second press during the first does nothing.
 */
export function useTask(
  failureText: string,
  refusals: RefusalTexts = {},
  {
    isSilent = false,
  }: {
    /** The member sees by something else that it failed, as long as the screen is there. */
    isSilent?: boolean;
  } = {},
) {
  const tellFailure = useFailureAlert(failureText, refusals);
  const [isRunning, setIsRunning] = useState(false);
  // The state would still say "idle" to a second press in the same moment.
  const isLocked = useRef(false);
  const isMounted = useIsMounted();

  const run = async (task: () => Promise<unknown>): Promise<boolean> => {
    if (isLocked.current) return false;
    isLocked.current = true;
    setIsRunning(true);
    try {
      await task();
      return true;
    } catch (error) {
      if (isSilent && isMounted.current) console.warn(failureText, error);
      else tellFailure(error);
      return false;
    } finally {
      isLocked.current = false;
      setIsRunning(false);
    }
  };
  return { isRunning, run };
}

/** Says why something failed, and to who has left its screen what it was about. The log has it behind `failureText`. */
export function useFailureAlert(failureText: string, refusals: RefusalTexts = {}) {
  const intl = useIntl();
  const isMounted = useIsMounted();
  const titleRef = useScreenTitleRef();
  return (error: unknown) => {
    console.warn(failureText, error);
    if (error instanceof CalledOffError || (error instanceof OfferChangedError && isMounted.current)) return;
    const { title, text } = getAlertErrorOptions(error, intl);
    const refusal = refusals[getExceptionCode(error) as ExceptionCode];
    const ownText = refusal && [refusal].flat().map((message) => intl.formatMessage(message));
    alertError({
      title: (!isMounted.current && titleRef.current) || title,
      text: ownText?.join(' ') ?? text,
    });
  };
}
