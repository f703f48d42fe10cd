import { useRef, useState } from 'react';

import { alertError } from '#/device/alerts';
import { getAlertErrorOptions, getExceptionCode, type ExceptionCode } from '#/rules/exceptions';
import type { Message } from '#/rules/intl';

import { useIntl } from './intl';

/**
 * What a press starts and the platform may refuse: the button waits while `isRunning`, and an alert tells the member
 * why it failed, in words of the task's own where it has some. The log has it behind `failureText`. Answers whether
 * it was done: a second press during the first does nothing.
 */
export function useTask(failureText: string, refusals: Partial<Record<ExceptionCode, Message>> = {}) {
  const intl = useIntl();
  const [isRunning, setIsRunning] = useState(false);
  // The state would still say "idle" to a second press in the same moment.
  const isLocked = useRef(false);

  const run = async (task: () => Promise<unknown>): Promise<boolean> => {
    if (isLocked.current) return false;
    isLocked.current = true;
    setIsRunning(true);
    try {
      await task();
      return true;
    } catch (error) {
      console.warn(failureText, error);
      const refusal = refusals[getExceptionCode(error) as ExceptionCode];
      const alert = getAlertErrorOptions(error, intl);
      alertError(refusal ? { ...alert, text: intl.formatMessage(refusal) } : alert);
      return false;
    } finally {
      isLocked.current = false;
      setIsRunning(false);
    }
  };
  return { isRunning, run };
}
