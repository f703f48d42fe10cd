import { execFileSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';

import ts from 'typescript';

import { startDemo } from '../demo/server.ts';
import { build, readBundle, startPhoneInNode } from './phone-in-node.ts';
import type { MeasuredScreen } from './screens.ts';
import type { Answer } from './simulated-phone.ts';

// Measures screens in the phone's own JavaScript engine: the command `hermes`, or the one in HERMES. Its
// version must match the installed React Native. To measure single screens of the last build in `dist/phone`,
// which `npm run bench` makes:
//
//   npx node scripts/engine.ts /suite/account/bookings=Schmelzofen      a path, and a text that appears there

const engine = process.env.HERMES ?? 'hermes';
const home = 'Alte Glaserei';

/** In milliseconds; undefined without the engine. */
export async function measureInEngine(
  directory: string,
  screens: MeasuredScreen[],
): Promise<{ home: number; screens: number[] } | undefined> {
  try {
    execFileSync(engine, ['--version'], { stdio: 'ignore' });
  } catch {
    return undefined;
  }
  const bundle = readBundle(directory);
  const answers = await recordResponses(bundle, screens);
  const folder = mkdtempSync(join(tmpdir(), 'engine-'));
  const [source, bytecode] = [join(folder, 'phone.js'), join(folder, 'phone.hbc')];
  writeFileSync(source, writeScript(bundle, { build, answers, home, screens }));
  execFileSync(engine, ['-O', '-w', '-emit-binary', '-out', bytecode, source], { stdio: 'inherit' });
  const lines = execFileSync(engine, ['-Xmicrotask-queue', '-b', bytecode], { encoding: 'utf8' });
  rmSync(folder, { recursive: true });
  const [start, ...times] = lines.trim().split('\n').map(Number);
  if (start === undefined || times.length < screens.length || times.some(Number.isNaN))
    throw new Error(lines);
  return { home: start, screens: times };
}

/** The engine has no connection, so the responses are recorded first. */
async function recordResponses(bundle: string, screens: MeasuredScreen[]): Promise<Record<string, Answer>> {
  const demo = await startDemo();
  const answers: Record<string, Answer> = {};
  const language = { languageTag: 'en-US', isRightToLeft: false };
  const phone = startPhoneInNode({ bundle, demo, language, answers });
  await phone.waitForText(home);
  for (const screen of screens) {
    await phone.visit(screen);
    // Some requests only start after rendering.
    await wait(500);
    await phone.goBack();
  }
  return answers;
}

function writeScript(bundle: string, given: object): string {
  const modules = ['shift-date.mjs', 'simulated-phone.ts', 'phone-in-engine.ts'].map((file) => {
    const source = readFileSync(join(import.meta.dirname, file), 'utf8');
    const options = { module: ts.ModuleKind.CommonJS, target: ts.ScriptTarget.ESNext };
    return `(() => {${ts.transpileModule(source, { compilerOptions: options }).outputText}})();`;
  });
  return `
    const exports = {}, require = () => exports;
    ${modules.join('\n')}
    exports.shiftDate(${process.env.AT_SHIFT ?? 0});
    exports.measureScreens({ ...${JSON.stringify(given)}, runBundle: function () {
      ${bundle}
    } });`;
}

if (import.meta.main) {
  const visits = process.argv.slice(2).map((visit) => visit.split(/=(.*)/s));
  const screens = visits.map(([path = '', text = '']) => ({ path, text }));
  console.log((await measureInEngine('dist/phone', screens)) ?? 'There is no hermes command.');
  process.exit(0);
}
