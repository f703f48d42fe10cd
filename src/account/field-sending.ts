import { useState } from 'react';

import { useTask } from '#/components/task';
import { isRefusal } from '#/rules/exceptions';

/** A refusal marks the field; any other failure shows an alert, unless `marksAnyFailure`. */
export function useFieldSending(
  failureText: string,
  markField: () => void,
  { marksAnyFailure = false }: { marksAnyFailure?: boolean } = {},
) {
  const { isRunning, run } = useTask(failureText);
  const [fieldError, setFieldError] = useState<unknown>();
  return {
    isSending: isRunning,
    fieldError,
    send: (request: () => Promise<void>) =>
      run(async () => {
        try {
          await request();
        } catch (error) {
          if (!marksAnyFailure && !isRefusal(error)) throw error;
          console.warn(failureText, error);
          setFieldError(error);
          markField();
        }
      }),
  };
}
