import { useSyncExternalStore } from 'react';

import { onReturnToForeground } from '#/device/app-state';

/** The present minute, in milliseconds. A screen that stays open moves on with it. */
export function useNow(): number {
  return useSyncExternalStore(watchClock, readMinute);
}

// Each row of a list may be one.
const watchers = new Set<() => void>();
let stopClock = () => {};

function watchClock(onChange: () => void): () => void {
  if (watchers.size === 0) startClock();
  watchers.add(onChange);
  return () => {
    watchers.delete(onChange);
    if (watchers.size === 0) stopClock();
  };
}

function startClock() {
  const tick = () => watchers.forEach((watcher) => watcher());
  const timer = setInterval(tick, 10_000);
  const stopWatching = onReturnToForeground(tick);
  stopClock = () => {
    clearInterval(timer);
    stopWatching();
  };
}

/** Its first second is over: what begins with a minute has begun, and what ends with it is past. */
function readMinute(): number {
  return Math.floor(Date.now() / 60_000) * 60_000 + 1000;
}
