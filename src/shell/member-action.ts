import { useEffect, useEffectEvent, useState } from 'react';

import { useNavigation } from '#/components/navigation';

import { useSWRMembershipsMy } from './queries';
import { useOwnerId, useSession } from './session';

/**
 * What only a member can do: a press does it at once, or as soon as somebody has signed in for it and their
 * memberships are known, or could not be found out. It then acts on what the screen knows by that time.
 * A button shows by `isWaiting` that the press was not forgotten.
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
    // Nothing is done in the name of another member.
    if (pressedBy && pressedBy !== ownerId) return;
    if (user) action(...values);
    else navigation.navigate('ModalAuthPopup', { callbackOnAuthSuccess: () => wait(values) });
  });
  const isReady = user === null || (user !== undefined && !isLoading);
  useEffect(() => {
    if (!waiting || !isReady) return;
    // In a frame of its own: what it opens would be drawn together with what has just become known.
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
