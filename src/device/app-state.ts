import { useEffect, useEffectEvent } from 'react';
import { AppState, type AppStateStatus } from 'react-native';

export function getAppState(): AppStateStatus {
  return (AppState.currentState ?? 'active') as AppStateStatus;
}

/** Calls back with each new app state while mounted. */
export function useAppStateChange(callback: (state: AppStateStatus) => void) {
  const onChange = useEffectEvent(callback);
  useEffect(() => {
    const subscription = AppState.addEventListener('change', (state) => onChange(state));
    return () => subscription.remove();
  }, []);
}

/** Calls back at each return to the foreground, with the absence in ms. Returns an unsubscribe function. */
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
