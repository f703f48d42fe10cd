import { spawn } from 'node:child_process';
import { createInterface } from 'node:readline';

import { startDemo } from '../demo/server.ts';
import { MAIN_MEMBER_EMAIL } from '../demo/world/people.ts';

// `npm start`: the demo network, and the app in the browser behind the same address.

const port = Number(process.env.PORT ?? 4000);
const bundlerPort = port + 1;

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
  app: { metro: `http://localhost:${bundlerPort}` },
  log: console.log,
});
console.log(`\n  ${url}\n\n  Sign in as ${MAIN_MEMBER_EMAIL}; the code comes by mail: ${url}/mail\n`);
