import { useEffect, useRef } from 'react';

/** Whether the screen is still there, for what goes on after an answer. */
export function useIsShown() {
  const isShown = useRef(false);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);
  return isShown;
}
