/** Only the last call of a burst ever settles. The others stay pending: no spinner may wait for them. */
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
