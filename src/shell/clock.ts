import { useSyncExternalStore } from 'react';

import { onReturnToForeground } from '#/device/app-state';

/** The current minute, in milliseconds. */
export function useNow(): number {
  return useSyncExternalStore(watchClock, readMinute);
}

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

/** One second later than the minute: at 10:00, what ends at 10:00 is over. */
function readMinute(): number {
  return Math.floor(Date.now() / 60_000) * 60_000 + 1000;
}
