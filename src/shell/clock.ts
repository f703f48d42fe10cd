import { useSyncExternalStore } from 'react';

/** The present minute, in milliseconds. A screen that stays open moves on with it. */
export function useNow(): number {
  return useSyncExternalStore(watchClock, readMinute);
}

function watchClock(onChange: () => void): () => void {
  const timer = setInterval(onChange, 10_000);
  return () => clearInterval(timer);
}

function readMinute(): number {
  return Math.floor(Date.now() / 60_000) * 60_000;
}
