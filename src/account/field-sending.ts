import { useState } from 'react';

import { useIsMounted } from '#/components/is-mounted';
import { useTask } from '#/components/task';
import { isRefusal } from '#/rules/exceptions';
import { getStatus } from '#/shell/requests';
import { useOwnerId } from '#/shell/session';

/**
 * Sends what stands in a field, for the platform to accept. A refusal marks the field as wrong; an alert tells of other
 * failures, unless the field's error text also fits them.
 */
export function useFieldSending(
  failureText: string,
  onRefused: () => void,
  { hasTextForAll = false }: { hasTextForAll?: boolean } = {},
) {
  const { isRunning, run } = useTask(failureText);
  const isMounted = useIsMounted();
  const memberId = useOwnerId();
  const [refusal, setRefusal] = useState<unknown>();
  return {
    isSending: isRunning,
    /** Why it was refused the last time. */
    refusal,
    send: (request: () => Promise<void>) =>
      run(async () => {
        try {
          await request();
        } catch (error) {
          const isSessionOver = Boolean(memberId) && getStatus(error) === 401;
          const hasText = (hasTextForAll || isRefusal(error)) && !isSessionOver;
          if (!hasText || !isMounted.current) throw error;
          console.warn(failureText, error);
          setRefusal(error);
          onRefused();
        }
      }),
  };
}
