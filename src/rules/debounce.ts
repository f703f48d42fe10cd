/**
 * Runs `fn` once for a burst of calls: `wait` ms after the last one, with its arguments. Only the promise of
 * that last call ever settles. The earlier ones stay pending for good, so no spinner may wait for them.
 */
export function asyncDebounce<Args extends unknown[], Result>(
  fn: (...args: Args) => Promise<Result> | Result,
  wait: number,
): (...args: Args) => Promise<Result> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  return (...args) =>
    new Promise((resolve, reject) => {
      clearTimeout(timer);
      timer = setTimeout(() => {
        try {
          resolve(fn(...args));
        } catch (error) {
          reject(error);
        }
      }, wait);
    });
}
