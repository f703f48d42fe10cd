// A phone keeps only a few requests under way at a time. What the screen in view needs goes first.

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

/** Waits for the screens to have their answers, though not for ever: for requests whose answers nobody waits for. */
export async function waitForTurn(): Promise<void> {
  const start = Date.now();
  const isQuiet = () => running === 0 && Date.now() - Math.max(lastEnd, start) >= QUIET;
  while (!isQuiet() && Date.now() - start < LONGEST_WAIT) {
    await new Promise((resolve) => setTimeout(resolve, QUIET));
  }
}
