import { useSyncExternalStore } from 'react';

import { onReturnToForeground } from '#/device/app-state';

/** The present minute, in milliseconds. A screen that stays open moves on with it. */
export function useNow(): number {
  return useSyncExternalStore(watchClock, readMinute);
}

function watchClock(onChange: () => void): () => void {
  const timer = setInterval(onChange, 10_000);
  const stopWatching = onReturnToForeground(onChange);
  return () => {
    clearInterval(timer);
    stopWatching();
  };
}

function readMinute(): number {
  return Math.floor(Date.now() / 60_000) * 60_000;
}
