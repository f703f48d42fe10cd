import { useEffect, useRef, useState } from 'react';

import { asyncDebounce } from '#/rules/debounce';

/** Runs the `fn` of the latest render. A pending call still runs after unmount, so that none is lost. */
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
