import { useRef, useState } from 'react';

import { alertError } from '#/device/alerts';
import {
  getAlertErrorOptions,
  getExceptionCode,
  type ExceptionCode,
  CalledOffError,
} from '#/rules/exceptions';
import type { Message } from '#/rules/intl';

import { useIntl } from './intl';
import { useIsMounted } from './is-mounted';

export type RefusalTexts = Partial<Record<ExceptionCode, Message | Message[]>>;

/** `run` resolves to whether the task was done. A failure shows an alert; `failureText` is for the log. */
export function useTask(
  failureText: string,
  refusals: RefusalTexts = {},
  {
    isSilent = false,
  }: {
    /** No alert while the screen is open, where the unsent text stays in its field. */
    isSilent?: boolean;
  } = {},
) {
  const alertFailure = useFailureAlert(failureText, refusals);
  const [isRunning, setIsRunning] = useState(false);
  // A ref: state would let a second press through before the rerender.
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
      else alertFailure(error);
      return false;
    } finally {
      isLocked.current = false;
      setIsRunning(false);
    }
  };
  return { isRunning, run };
}

export function useFailureAlert(failureText: string, refusals: RefusalTexts = {}) {
  const intl = useIntl();
  return (error: unknown) => {
    console.warn(failureText, error);
    if (error instanceof CalledOffError) return;
    const { title, text } = getAlertErrorOptions(error, intl);
    const refusal = refusals[getExceptionCode(error) as ExceptionCode];
    const ownText = refusal && [refusal].flat().map((message) => intl.formatMessage(message));
    alertError({ title, text: ownText?.join(' ') ?? text });
  };
}
