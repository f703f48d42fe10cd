// Runs a command with a shifted clock, in all its Node processes and in the browser pages of its tests:
//
//   node scripts/at.mjs 2026-12-31T23:10 npx playwright test journeys/rooms
//   node scripts/at.mjs 2028-02-29T09:00 --zone Asia/Tokyo npx vitest run
//
// Without a zone, the time is in the machine's. The browser's zone is set in `playwright.config.ts`.
import { spawn } from 'node:child_process';
import Module from 'node:module';

import { shiftDate } from './shift-date.mjs';

if (process.argv[1]?.endsWith('at.mjs')) run(process.argv.slice(2));
else {
  // Preloaded into the command's processes by NODE_OPTIONS.
  const shift = Number(process.env.AT_SHIFT);
  shiftDate(shift);
  shiftPages(shift);
}

function run([moment, ...command]) {
  if (command[0] === '--zone') [, process.env.TZ] = command.splice(0, 2);
  const shift = Date.parse(moment) - Date.now();
  if (Number.isNaN(shift) || command.length === 0) {
    console.error('node scripts/at.mjs 2026-12-31T23:10 [--zone Asia/Tokyo] command ...');
    process.exit(2);
  }
  const NODE_OPTIONS = `${process.env.NODE_OPTIONS ?? ''} --import ${import.meta.url}`;
  const child = spawn(command[0], command.slice(1), {
    stdio: 'inherit',
    env: { ...process.env, AT_SHIFT: String(shift), NODE_OPTIONS },
  });
  child.on('error', ({ message }) => console.error(message));
  child.on('close', (code) => process.exit(code ?? 1));
}

function shiftPages(shift) {
  const load = Module._load;
  Module._load = function (name, ...more) {
    const loaded = load.call(this, name, ...more);
    if (name === 'playwright-core' && !Object.hasOwn(loaded.chromium, 'launch')) {
      const { chromium } = loaded;
      const launch = chromium.launch;
      chromium.launch = async (...options) => {
        const browser = await launch.apply(chromium, options);
        const newContext = browser.newContext;
        browser.newContext = async (...given) => {
          const context = await newContext.apply(browser, given);
          await context.addInitScript(shiftDate, shift);
          return context;
        };
        return browser;
      };
    }
    return loaded;
  };
}
