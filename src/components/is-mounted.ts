import { useEffect, useRef } from 'react';

/** Whether the screen is still there, for what goes on after an answer. */
export function useIsMounted() {
  const isMounted = useRef(false);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);
  return isMounted;
}
