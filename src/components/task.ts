import { useState } from 'react';

import { alertError } from '#/device/alerts';
import { getAlertErrorOptions } from '#/rules/exceptions';

import { useIntl } from './intl';

/**
 * What a press starts and the platform may refuse: the button waits while `isRunning`, and an alert tells the member
 * why it failed. The log has it behind `failureText`.
 */
export function useTask(failureText: string) {
  const intl = useIntl();
  const [isRunning, setIsRunning] = useState(false);
  const run = async (task: () => Promise<unknown>) => {
    setIsRunning(true);
    try {
      await task();
    } catch (error) {
      console.warn(failureText, error);
      alertError(getAlertErrorOptions(error, intl));
    }
    setIsRunning(false);
  };
  return { isRunning, run };
}
