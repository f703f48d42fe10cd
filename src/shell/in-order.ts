const last = new Map<string, Promise<unknown>>();

/** Runs the tasks of one key one after the other: the likes of an item, or the messages of a chat. */
export function inOrder<Result>(key: string, task: () => Promise<Result>): Promise<Result> {
  const turn = (last.get(key) ?? Promise.resolve()).catch(() => undefined).then(task);
  last.set(key, turn);
  return turn;
}
