export function createCache<Result>(size: number) {
  const results = new Map<string, Result>();
  return (key: string, make: () => Result): Result => {
    const known = results.get(key);
    if (known !== undefined) return known;
    const result = make();
    const [oldest] = results.keys();
    if (results.size >= size && oldest !== undefined) results.delete(oldest);
    results.set(key, result);
    return result;
  };
}

export function once<Result>(make: () => Result): () => Result {
  let result: Result | undefined;
  return () => (result ??= make());
}
