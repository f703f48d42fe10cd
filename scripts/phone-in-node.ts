import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { createContext, runInContext } from 'node:vm';

import { getConfig } from 'expo/config';
import nitro from 'react-native-nitro-modules/package.json' with { type: 'json' };

import type { Demo } from '../demo/server.ts';
import {
  startPhone,
  type Answer,
  type Build,
  type Language,
  type SimulatedPhone,
} from './simulated-phone.ts';

export const build: Build = {
  config: getConfig(process.cwd(), { skipSDKVersionRequirement: true }).exp,
  nitroVersion: nitro.version,
};

/** Needs an Android export made with `--no-bytecode`. */
export function findBundle(directory: string): string {
  const folder = join(directory, '_expo/static/js/android');
  return join(
    folder,
    readdirSync(folder).find((name) => name.endsWith('.js'))!,
  );
}

export const readBundle = (directory: string) => readFileSync(findBundle(directory), 'utf8');

/**
 * Runs the bundle without the globals of Node and browsers, which phones lack. `answers` collects the
 * responses of the demo network.
 */
export function startPhoneInNode({
  bundle,
  demo,
  language,
  answers = {},
}: {
  bundle: string;
  demo: Demo;
  language: Language;
  answers?: Record<string, Answer>;
}): SimulatedPhone {
  const { name, value } = demo.signIn();
  const phone = createContext({}, { name: 'phone' });
  runInContext(withoutWhatTheEngineLacks, phone);
  const globals = runInContext('globalThis', phone) as object;
  Object.assign(globals, {
    HermesInternal: {
      hasPromise: () => true,
      enablePromiseRejectionTracker: () => {},
      getRuntimeProperties: () => ({}),
    },
    // Node's own, whose clock may be shifted.
    Date,
    atob,
    btoa,
    TextDecoder,
    TextEncoder,
    queueMicrotask,
    setTimeout,
    clearTimeout,
    setInterval,
    clearInterval,
    setImmediate,
    clearImmediate,
  });
  return startPhone({
    globals,
    runBundle: () => runInContext(bundle, phone, { filename: 'bundle.js' }),
    build,
    language,
    async send(address, { method, headers }, body) {
      const answer = await fetch(address.replace('http://localhost:4000', demo.url), {
        method,
        headers: [...headers, ['Cookie', `${name}=${value}`]],
        body: body && Buffer.from(body),
      });
      return (answers[`${method} ${address}`] = { status: answer.status, text: await answer.text() });
    },
  });
}

const withoutWhatTheEngineLacks = `
  for (const name of Object.getOwnPropertyNames(Intl)) {
    if (!/^(Collator|DateTimeFormat|NumberFormat|getCanonicalLocales)$/.test(name)) delete Intl[name];
  }
  for (const name of ['Atomics', 'Iterator', 'SharedArrayBuffer', 'Temporal', 'WebAssembly']) delete globalThis[name];
  for (const name of ['groupBy']) delete Object[name];
  for (const name of ['try', 'withResolvers']) delete Promise[name];
  for (const name of ['toSorted']) delete Array.prototype[name];
`;
