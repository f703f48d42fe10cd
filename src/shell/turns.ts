// A phone runs only a few requests at a time: those of the current screen go first.

const QUIET = 100;
const LONGEST_WAIT = 5000;

let running = 0;
let lastEnd = 0;

/** Runs a request that a screen waits for. */
export async function runFirst<Answer>(request: () => Promise<Answer>): Promise<Answer> {
  running += 1;
  try {
    return await request();
  } finally {
    running -= 1;
    lastEnd = Date.now();
  }
}

/** Waits until no screen's request is running, or for five seconds. For requests that nobody waits for. */
export async function waitForTurn(): Promise<void> {
  const start = Date.now();
  const isQuiet = () => running === 0 && Date.now() - Math.max(lastEnd, start) >= QUIET;
  while (!isQuiet() && Date.now() - start < LONGEST_WAIT) {
    await new Promise((resolve) => setTimeout(resolve, QUIET));
  }
}
