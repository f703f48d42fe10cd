import { execSync } from 'node:child_process';

import { chromium as browserType, type Browser, type Page } from '@playwright/test';
import chromium from '@sparticuz/chromium';

import { startDemo } from '../demo/server.ts';
import { measureInEngine } from './engine.ts';
import { limits, screens, type MeasuredScreen } from './screens.ts';

// Only compare figures of the same run: machines differ.

const ROUNDS = 7;
const SCREEN_ROUNDS = 3;
/** In milliseconds: the app stores its cache a moment after the last change. */
const STORED_AFTER = 2500;
const CHAT_LENGTH = 2000;
const home = 'Alte Glaserei';
const env = { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', CI: '1' };
const build = (directory: string, { entry = '', options = '--platform web' } = {}) =>
  execSync(`expo export ${options} --output-dir ${directory}`, {
    env: { ...env, APP_ENTRY: entry },
    stdio: 'ignore',
  });

build('dist/app');
build('dist/empty', { entry: 'scripts/empty-app' });
build('dist/phone', { options: '--platform android --no-bytecode --no-minify' });

const browser = await browserType.launch({ executablePath: await chromium.executablePath() });
const empty = await measureStart(browser, 'dist/empty', 'Empty app');
const app = await measureStart(browser, 'dist/app', home);
const opened = await measureScreens(browser);
const chat = await measureLongChat(browser);
await browser.close();

const times = (value: number) => `${(value / empty.cold).toFixed(1)} times the empty app`;
console.log(`An empty app's text         ${seconds(empty.cold)}`);
console.log(`First location, empty cache ${seconds(app.cold)}  ${times(app.cold)}`);
console.log(`First location, warm cache  ${seconds(app.warm)}  ${times(app.warm)}`);

console.log('\nFrom the tap to the drawn screen, beside the start of the empty app');
printScreens(opened, empty.cold, 'browser');

console.log(`\nIn a chat with ${CHAT_LENGTH} messages, all of them loaded`);
console.log(`From the tap to its drawn end ${chat.opened.toFixed(0)} ms, ${times(chat.opened)} (limit 2)`);
console.log(`A keystroke in the composer   ${chat.keystroke.toFixed(0)} ms (limit 100)`);

const engine = await measureInEngine('dist/phone', screens);
console.log("\nThe same in the phone's own engine, beside the start of the home");
if (engine) printScreens(engine.screens, engine.home, 'engine');
else console.log('Not measured: there is no hermes command.');

console.log();
execSync('node scripts/bench-rules.ts', { stdio: 'inherit' });
process.exit(0);

function printScreens(taken: number[], start: number, place: 'browser' | 'engine') {
  for (const [index, { path, press, isHeavy }] of screens.entries()) {
    const limit = limits[isHeavy ? 'heavy' : 'usual'][place];
    const part = taken[index]! / start;
    const name = press ? `${path}, ${press}` : path;
    console.log(`${part.toFixed(2)} (limit ${limit})  ${name}${part > limit ? '  TOO SLOW' : ''}`);
  }
}

async function measureStart(
  browser: Browser,
  directory: string,
  text: string,
): Promise<{ cold: number; warm: number }> {
  const demo = await startDemo({ app: { directory } });
  const cold: number[] = [];
  const warm: number[] = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    const page = await openSlowPage(browser);
    cold.push(await start(page, demo.url, text));
    await page.waitForTimeout(STORED_AFTER);
    warm.push(await start(page, demo.url, text));
    await page.context().close();
  }
  await demo.close();
  return { cold: median(cold), warm: median(warm) };
}

/** Measures the second visit to each screen, which finds its data in the cache. */
async function measureScreens(browser: Browser): Promise<number[]> {
  const demo = await startDemo({ app: { directory: 'dist/app' } });
  const rounds: number[][] = [];
  for (let round = 0; round < SCREEN_ROUNDS; round += 1) {
    const page = await openSlowPage(browser);
    await page.context().addCookies([demo.signIn()]);
    const visitAll = async () => {
      const taken: number[] = [];
      for (const screen of screens) {
        await start(page, demo.url, home);
        taken.push(await visit(page, screen));
      }
      return taken;
    };
    await visitAll();
    await page.waitForTimeout(STORED_AFTER);
    rounds.push(await visitAll());
    await page.context().close();
  }
  await demo.close();
  return screens.map((_, index) => median(rounds.map((taken) => taken[index]!)));
}

async function measureLongChat(browser: Browser): Promise<{ opened: number; keystroke: number }> {
  const demo = await startDemo({ app: { directory: 'dist/app' } });
  const people = ['nora@lantern.example', 'tomasz@lantern.example'] as const;
  for (let line = 1; line <= CHAT_LENGTH; line += 1) {
    const [from, to] = line % 3 === 0 ? people : people.toReversed();
    demo.writeMessage({ from: from!, to: to!, text: `Line ${line}` });
  }
  const page = await openSlowPage(browser);
  await page.context().addCookies([demo.signIn()]);
  await start(page, demo.url, home);

  // The list of chats shows the last line, too.
  const conversation = { path: '/suite/chats/user-tomasz', text: `Line ${CHAT_LENGTH - 1}` };
  await visit(page, conversation);
  await page.mouse.move(200, 400);
  while ((await page.getByText('Line 1', { exact: true }).count()) === 0) await page.mouse.wheel(0, -2000);
  await visit(page, { path: '/suite/chats', text: `Line ${CHAT_LENGTH}` });
  const opened = await visit(page, conversation);

  const field = page.getByLabel('Message');
  await field.focus();
  const keystrokes: number[] = [];
  for (const key of 'a text of some length') {
    const before = performance.now();
    await page.keyboard.press(key === ' ' ? 'Space' : key);
    await page.evaluate(() => new Promise(requestAnimationFrame));
    keystrokes.push(performance.now() - before);
  }
  await page.context().close();
  await demo.close();
  return { opened, keystroke: median(keystrokes) };
}

async function openSlowPage(browser: Browser): Promise<Page> {
  const context = await browser.newContext({ viewport: { width: 412, height: 915 }, locale: 'en-US' });
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  return page;
}

async function start(page: Page, url: string, text: string): Promise<number> {
  const before = performance.now();
  await page.goto(url, { waitUntil: 'commit' });
  await page.getByText(text).first().waitFor();
  return performance.now() - before;
}

async function visit(page: Page, { path, press, text }: MeasuredScreen): Promise<number> {
  const button = page.getByRole('button', { name: press }).last();
  const open = () =>
    page.evaluate(
      (detail) => window.dispatchEvent(new CustomEvent('app-link', { detail })),
      `lunvara-demo:/${path}`,
    );
  if (press) {
    await open();
    await button.waitFor();
  }
  const before = performance.now();
  await (press ? button.press('Enter') : open());
  const inView = page.locator(':not([aria-hidden=true] *)');
  await page.getByText(text, { exact: true }).and(inView).first().waitFor();
  return performance.now() - before;
}

function median(values: number[]): number {
  return values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]!;
}

function seconds(milliseconds: number): string {
  return `${(milliseconds / 1000).toFixed(2)} s`;
}
