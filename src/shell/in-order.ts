const last = new Map<string, Promise<unknown>>();

export function inOrder<Result>(key: string, task: () => Promise<Result>): Promise<Result> {
  const turn = (last.get(key) ?? Promise.resolve()).catch(() => undefined).then(task);
  last.set(key, turn);
  return turn;
}
