import { useState } from 'react';

import { useTask } from '#/components/task';
import { isRefusal } from '#/rules/exceptions';

/**
 * Sends a field's value for the platform to accept. A refusal marks the field as invalid. Other failures show
 * an alert, unless the field's error text fits them too.
 */
export function useFieldSending(
  failureText: string,
  onRefused: () => void,
  { hasTextForAll = false }: { hasTextForAll?: boolean } = {},
) {
  const { isRunning, run } = useTask(failureText);
  const [refusal, setRefusal] = useState<unknown>();
  return {
    isSending: isRunning,
    /** Error of the last refusal. */
    refusal,
    send: (request: () => Promise<void>) =>
      run(async () => {
        try {
          await request();
        } catch (error) {
          if (!hasTextForAll && !isRefusal(error)) throw error;
          console.warn(failureText, error);
          setRefusal(error);
          onRefused();
        }
      }),
  };
}
