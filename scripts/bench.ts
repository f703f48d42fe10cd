import { execSync } from 'node:child_process';

import { chromium as browserType, type Browser } from '@playwright/test';
import chromium from '@sparticuz/chromium';

import { startDemo } from '../demo/server.ts';

// `npm run bench`: how long the browser build takes to show its first text, with the processor slowed four times.

const ROUNDS = 7;
const env = { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', CI: '1' };
const build = (directory: string, entry = '') =>
  execSync(`expo export --platform web --output-dir ${directory}`, {
    env: { ...env, APP_ENTRY: entry },
    stdio: 'ignore',
  });

build('dist/app');
build('dist/empty', 'scripts/empty-app');

const browser = await browserType.launch({ executablePath: await chromium.executablePath() });
const empty = await measure(browser, 'dist/empty', 'Empty app');
const app = await measure(browser, 'dist/app', 'Alte Glaserei');
await browser.close();

const times = (value: number) => `${(value / empty.cold).toFixed(1)} times the empty app`;
console.log(`An empty app's text         ${seconds(empty.cold)}`);
console.log(`First location, empty cache ${seconds(app.cold)}  ${times(app.cold)}`);
console.log(`First location, warm cache  ${seconds(app.warm)}  ${times(app.warm)}`);
execSync('node scripts/bench-rules.ts', { stdio: 'inherit' });

/** Medians of a first start and of the next one. */
async function measure(
  browser: Browser,
  directory: string,
  text: string,
): Promise<{ cold: number; warm: number }> {
  const demo = await startDemo({ app: { directory } });
  const cold: number[] = [];
  const warm: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    const context = await browser.newContext({ viewport: { width: 412, height: 915 } });
    const page = await context.newPage();
    const session = await context.newCDPSession(page);
    await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
    const start = async () => {
      const before = performance.now();
      await page.goto(demo.url, { waitUntil: 'commit' });
      await page.getByText(text).first().waitFor();
      return performance.now() - before;
    };
    cold.push(await start());
    // The cache is stored a moment after the last change.
    await page.waitForTimeout(2500);
    warm.push(await start());
    await context.close();
  }
  await demo.close();
  return { cold: median(cold), warm: median(warm) };
}

function median(values: number[]): number {
  return values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]!;
}

function seconds(milliseconds: number): string {
  return `${(milliseconds / 1000).toFixed(2)} s`;
}
