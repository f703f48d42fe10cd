import { useEffect, useRef } from 'react';

/** Tells after an `await` whether the component is still mounted. */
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
