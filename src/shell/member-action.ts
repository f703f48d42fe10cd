import { useEffect, useEffectEvent, useState } from 'react';

import { useNavigation } from '#/components/navigation';

import { useSWRMembershipsMy } from './queries';
import { useSession } from './session';

/**
 * An action that needs a member: a press while signed out opens the sign-in modal first. The action runs
 * once the memberships have loaded or failed.
 */
export function useMemberAction<Values extends unknown[]>(
  action: (...values: Values) => void,
): ((...values: Values) => void) & { isWaiting: boolean } {
  const navigation = useNavigation();
  const user = useSession();
  const { isLoading } = useSWRMembershipsMy();
  const [waiting, setWaiting] = useState<Values>();
  const goOn = useEffectEvent((values: Values) => {
    if (user) action(...values);
    else navigation.navigate('ModalAuthPopup', { callbackOnAuthSuccess: () => setWaiting(values) });
  });
  const isReady = user === null || (user !== undefined && !isLoading);
  useEffect(() => {
    if (!waiting || !isReady) return;
    // In the next frame, so that the action's modal doesn't render together with the new data.
    const frame = requestAnimationFrame(() => {
      setWaiting(undefined);
      goOn(waiting);
    });
    return () => cancelAnimationFrame(frame);
  }, [isReady, waiting]);

  const press = (...values: Values) => {
    if (user && !isLoading) action(...values);
    else setWaiting(values);
  };
  return Object.assign(press, { isWaiting: Boolean(user && waiting) });
}
