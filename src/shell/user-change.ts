import { useEffect, useEffectEvent, useRef } from 'react';

import { useAccountUserId } from './queries';

/** Calls back when the signed-in member changes, not for the one who is there at the first drawing. */
export function useUserChange(callback: (userId: string | undefined, before: string | undefined) => void) {
  const userId = useAccountUserId();
  const last = useRef(userId);
  const onChange = useEffectEvent(callback);
  useEffect(() => {
    const before = last.current;
    last.current = userId;
    if (userId !== before) onChange(userId, before);
  }, [userId]);
}
