/**
 * Answers a question once per run of the app. After a crash the app is built again, and what started it must
 * not open the screen that crashed a second time.
 */
export function firstTimeOnly<Answer>(ask: () => Promise<Answer>): () => Promise<Answer | undefined> {
  let isAsked = false;
  return async () => {
    if (isAsked) return undefined;
    isAsked = true;
    return ask();
  };
}
