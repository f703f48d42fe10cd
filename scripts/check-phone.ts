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

// What browsers can't show: a held link, a finger that leaves the focus in a field, a field locked at first, a
// closed keyboard, a closed app.
await phone.visit({ path: '/suite/chats/user-london-1', text: 'I love page 12.' });
await phone.touch('https://mail.example', 600);
await phone.waitForText('Copy');
await phone.touch('Copy');
await phone.touch('Message');
await phone.type('So do');
// A busy phone delivers the last letters and both taps of a double tap at once.
await Promise.all([phone.type('So do I.'), phone.touch('Submit'), phone.touch('Submit')]);
await phone.goBack();

await phone.visit({ path: '/suite/organizations/london/feed/posts/post-london-2', text: 'Reply' });
await phone.touch('Comment');
await phone.type('On my');
phone.closeKeyboard();
await phone.touch('Comment');
await phone.type('On my way');
await phone.goBack();

await phone.visit(screens.find(({ press }) => press === '25☆')!);
await phone.touch('Promo code');
await phone.type('STARS');
await phone.touch('Personal invoice');
await phone.waitForText('Get for £180.00');
// A busy phone delivers both taps of a double tap at once.
await Promise.all([phone.touch('Get for'), phone.touch('Get for')]);
await phone.waitForText('Good job!');
const [purchase, second] = demo.requests().filter(({ path }) => path.endsWith('/purchase'));
assert.partialDeepStrictEqual(purchase?.body, { paymentType: 'PAYMENT_TYPE_USER_BILL' });
assert.equal(second, undefined);
const messages = demo.requests().filter(({ path }) => path === '/chats/v1.0/messages');
assert.equal(messages.length, 1);
assert.partialDeepStrictEqual(messages[0]?.body, { message: { text: 'So do I.' } });
await phone.goBack();

await phone.restart({ path: '/suite/account/security', text: 'Other sessions' });
assert(phone.receivesPushes());

await phone.visit({ path: '/suite/account', press: 'Options', text: 'Log out' });
await phone.touch('Log out');
await phone.touch('Log in');
await phone.waitForText('Enter your email');
assert(!phone.receivesPushes());
await phone.type('nora@lantern.example');
await phone.touch('Continue');
await phone.waitForText('Verify your email');
await phone.type('12345x');
await phone.waitForText('Type a valid code from the email message.');
await phone.type('123');
await phone.waitForText('123');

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
