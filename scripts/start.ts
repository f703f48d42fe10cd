import { spawn } from 'node:child_process';
import { createInterface } from 'node:readline';
import { setTimeout } from 'node:timers/promises';

import { startDemo } from '../demo/server.ts';
import { MAIN_MEMBER_EMAIL } from '../demo/world/people.ts';

const port = Number(process.env.PORT ?? 4000);
const bundlerPort = port + 1;
const bundlerUrl = `http://localhost:${bundlerPort}`;

const bundler = spawn('expo', ['start', '--localhost', '--port', String(bundlerPort)], {
  env: { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', BROWSER: 'none' },
  stdio: ['ignore', 'pipe', 'inherit'],
});
// Hides the bundler's own URL, so that there is only one to open.
createInterface({ input: bundler.stdout }).on('line', (line) => {
  if (!/^(Starting|React Compiler|Waiting on|Logs for your project|\s*$)/.test(line)) console.log(line);
});
bundler.on('exit', (code) => process.exit(code ?? 0));
process.on('exit', () => bundler.kill());
for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, () => process.exit(0));

const { url } = await startDemo({
  port,
  app: { metro: bundlerUrl },
  log: console.log,
});

// The bundler builds the app at its first request. Printed earlier, the address would open a blank page.
console.log('\n  Building the app…');
let page: Response | undefined;
while (!page?.ok) {
  await setTimeout(200);
  page = await fetch(bundlerUrl).catch(() => undefined);
}
const script = /<script src="([^"]+)"/.exec(await page.text())?.[1];
if (script) await (await fetch(new URL(script, bundlerUrl))).text();
console.log(`\n  ${url}\n\n  Sign in as ${MAIN_MEMBER_EMAIL}; the code comes by mail: ${url}/mail\n`);
