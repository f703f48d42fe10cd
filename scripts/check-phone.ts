import assert from 'node:assert/strict';
import { execFile } from 'node:child_process';
import { join } from 'node:path';
import { promisify } from 'node:util';

import { startDemo } from '../demo/server.ts';
import { findBundle, readBundle, startPhoneInNode } from './phone-in-node.ts';
import { screens } from './screens.ts';

const directory = process.argv[2] ?? 'dist/phone';
const compiled = compile(findBundle(directory));
const bundle = readBundle(directory);
const demo = await startDemo();

const phone = startPhoneInNode({ bundle, demo, language: { languageTag: 'en-US', isRightToLeft: false } });
await phone.waitForText('Locations');
const nameless = new Set(phone.getNamelessControls());
for (const screen of screens) {
  await phone.visit(screen);
  for (const control of phone.getNamelessControls()) nameless.add(`${screen.path}: ${control}`);
  await phone.goBack();
}
assert.equal(nameless.size, 0, `Controls without a name or a role:\n${[...nameless].join('\n')}`);

const arabic = startPhoneInNode({ bundle, demo, language: { languageTag: 'ar-EG', isRightToLeft: true } });
await arabic.waitForText('الفروع');
await arabic.visit({ path: '/suite/account/orders', text: 'تم الإلغاء' });

await compiled;
console.log('The app starts on a phone.');
process.exit(0);

/** Phones run bytecode, so the compiler must accept the bundle. */
function compile(file: string) {
  const folders = { darwin: 'osx-bin', linux: 'linux64-bin', win32: 'win64-bin' } as Record<string, string>;
  const compiler = join('node_modules/hermes-compiler/hermesc', folders[process.platform]!, 'hermesc');
  return promisify(execFile)(compiler, ['-O0', '-w', '-emit-binary', '-out', `${file}.hbc`, file]);
}
