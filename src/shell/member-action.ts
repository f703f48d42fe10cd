import { useEffect, useEffectEvent, useState } from 'react';

import { useNavigation } from '#/components/navigation';

import { useSWRMembershipsMy } from './queries';
import { useOwnerId, useSession } from './session';

/**
 * An action that needs a member. A press while signed out opens the sign-in modal. The action runs once the
 * memberships have loaded, or failed to; while they load, `isWaiting` is true.
 */
export function useMemberAction<Values extends unknown[]>(
  action: (...values: Values) => void,
): ((...values: Values) => void) & { isWaiting: boolean } {
  const navigation = useNavigation();
  const user = useSession();
  const { isLoading } = useSWRMembershipsMy();
  const ownerId = useOwnerId();
  const [waiting, setWaiting] = useState<{ pressedBy?: string; values: Values }>();
  const wait = (values: Values) => setWaiting({ pressedBy: ownerId, values });
  const goOn = useEffectEvent(({ pressedBy, values }: NonNullable<typeof waiting>) => {
    // Another member has signed in.
    if (pressedBy && pressedBy !== ownerId) return;
    if (user) action(...values);
    else navigation.navigate('ModalAuthPopup', { callbackOnAuthSuccess: () => wait(values) });
  });
  const isReady = user === null || (user !== undefined && !isLoading);
  useEffect(() => {
    if (!waiting || !isReady) return;
    // In the next frame: the action's modal must not render together with the new data.
    const frame = requestAnimationFrame(() => {
      setWaiting(undefined);
      goOn(waiting);
    });
    return () => cancelAnimationFrame(frame);
  }, [isReady, waiting]);

  const press = (...values: Values) => {
    if (user && !isLoading) action(...values);
    else wait(values);
  };
  return Object.assign(press, { isWaiting: Boolean(user && waiting) });
}
