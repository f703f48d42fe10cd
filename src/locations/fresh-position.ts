import { useEffect, useEffectEvent } from 'react';

import { onReturnToForeground } from '#/device/app-state';
import { hasPositionPermission, requestPositionPermission, type PositionOptions } from '#/device/position';
import { useLocation } from '#/shell/position';

export function useFreshPosition({ isNeeded, options }: { isNeeded: boolean; options?: PositionOptions }) {
  const location = useLocation();
  const locate = useEffectEvent(async (isAllowed: () => Promise<boolean>) => {
    try {
      if (await isAllowed()) location.triggerCurrentPosition(options);
    } catch (error) {
      console.warn('Whether the position may be asked for is unknown:', error);
    }
  });
  useEffect(() => {
    if (!isNeeded) return;
    void locate(requestPositionPermission);
    // Must not request it again: closing the system's dialog is a return, too.
    return onReturnToForeground(() => void locate(hasPositionPermission));
  }, [isNeeded]);
  return location;
}
