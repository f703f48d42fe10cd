import { useEffect, useRef, useState } from 'react';

import { asyncDebounce } from '#/rules/debounce';

/**
 * `asyncDebounce` for a component: runs the `fn` of the latest drawing. `wait` is that of the first. A call
 * that still waits when the component goes away is made all the same, so no like is lost.
 */
export function useDebounce<Args extends unknown[], Result>(
  fn: (...args: Args) => Promise<Result> | Result,
  wait: number,
): (...args: Args) => Promise<Result> {
  const latestFn = useRef(fn);
  useEffect(() => {
    latestFn.current = fn;
  });
  const [runLast] = useState(() => asyncDebounce((run: () => Promise<Result> | Result) => run(), wait));
  return (...args) => runLast(() => latestFn.current(...args));
}
