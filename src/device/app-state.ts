import { useEffect, useEffectEvent } from 'react';
import { AppState, type AppStateStatus } from 'react-native';

export function getAppState(): AppStateStatus {
  return (AppState.currentState ?? 'active') as AppStateStatus;
}

export function useAppStateChange(callback: (state: AppStateStatus) => void) {
  const onChange = useEffectEvent(callback);
  useEffect(() => {
    const subscription = AppState.addEventListener('change', (state) => onChange(state));
    return () => subscription.remove();
  }, []);
}

/** `absence` is in milliseconds. */
export function onReturnToForeground(callback: (absence: number) => void): () => void {
  let last = getAppState();
  let leftAt = Date.now();
  const subscription = AppState.addEventListener('change', (state) => {
    const isReturn = /inactive|background/.test(last) && state === 'active';
    if (last === 'active') leftAt = Date.now();
    last = state;
    if (isReturn) callback(Date.now() - leftAt);
  });
  return () => subscription.remove();
}

/** Calls it at once, or on the return to the app. What opens in the background, such as a dialog, gets lost. */
export function whenInForeground(callback: () => void) {
  if (getAppState() === 'active') return callback();
  const stop = onReturnToForeground(() => {
    stop();
    callback();
  });
}
