import type { MeasuredScreen } from './screens.ts';
import { startPhone, type Answer, type Build } from './simulated-phone.ts';

// Runs in the phone's own engine, where `engine.ts` puts it before the bundle.

declare const print: (line: string) => void;

export async function measureScreens({
  runBundle,
  build,
  answers,
  home,
  screens,
}: {
  runBundle: () => void;
  build: Build;
  answers: Record<string, Answer>;
  home: string;
  screens: MeasuredScreen[];
}): Promise<void> {
  const stop = startClock();
  try {
    const start = Date.now();
    const phone = startPhone({
      globals: globalThis,
      runBundle,
      build,
      language: { languageTag: 'en-US', isRightToLeft: false },
      send: async (address, { method }) => answers[`${method} ${address}`] ?? { status: 404, text: '{}' },
    });
    await phone.waitForText(home);
    print(String(Date.now() - start));
    for (const screen of screens) {
      // Remaining work must not count for the next screen.
      await new Promise((resolve) => setTimeout(resolve, 700));
      print(String(await phone.visit(screen)));
      await phone.goBack();
    }
  } catch (error) {
    print(String(error));
  }
  stop();
}

/** The `hermes` command runs timers at once, whatever their delay. This clock waits for it. */
function startClock(): () => void {
  const runNext = globalThis.setTimeout;
  const timers: { id: number; at: number; run: () => void }[] = [];
  let lastId = 0;
  let isRunning = true;

  const add = (id: number, delay: unknown, run: () => void) => {
    timers.push({ id, at: Date.now() + (Number(delay) || 0), run });
    return id;
  };
  const setTimeout = (run: (...values: unknown[]) => void, delay?: number, ...values: unknown[]) =>
    add(++lastId, delay, () => run(...values));
  const clearTimeout = (id: number) => {
    const index = timers.findIndex((timer) => timer.id === id);
    if (index >= 0) timers.splice(index, 1);
  };
  const setInterval = (run: () => void, delay: number) => {
    const id = ++lastId;
    const again = () => add(id, delay, () => (again(), run()));
    return again();
  };
  Object.assign(globalThis, {
    setTimeout,
    clearTimeout,
    setInterval,
    clearInterval: clearTimeout,
    setImmediate: (run: () => void, ...values: unknown[]) => setTimeout(run, 0, ...values),
    clearImmediate: clearTimeout,
    queueMicrotask: (run: () => void) => void Promise.resolve().then(run),
  });

  const turn = () => {
    if (!isRunning) return;
    runNext(turn);
    timers.sort((a, b) => a.at - b.at || a.id - b.id);
    if (timers[0] && timers[0].at <= Date.now()) timers.shift()?.run();
  };
  turn();
  return () => (isRunning = false);
}
