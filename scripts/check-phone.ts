import assert from 'node:assert/strict';

import { startDemo } from '../demo/server.ts';
import { readBundle, startPhoneInNode } from './phone-in-node.ts';
import { screens } from './screens.ts';

// Starts the Android bundle of the given folder on a made-up phone and opens screens there, once in English and once
// in Arabic. Whoever uses a screen reader must learn of everything that can be pressed what it is and does.

const bundle = readBundle(process.argv[2] ?? 'dist/phone');
const demo = await startDemo();

const phone = startPhoneInNode({ bundle, demo, language: { languageTag: 'en-US', isRightToLeft: false } });
await phone.waitForText('Locations');
const nameless = new Set(phone.getNamelessControls());
for (const screen of screens) {
  await phone.visit(screen);
  for (const control of phone.getNamelessControls()) nameless.add(control);
  await phone.goBack();
}
assert.equal([...nameless].join('\n'), '', 'controls without a name or a role');

const arabic = startPhoneInNode({ bundle, demo, language: { languageTag: 'ar-EG', isRightToLeft: true } });
await arabic.waitForText('الفروع');
await arabic.visit({ path: '/suite/account/orders', text: 'ملغى' });
console.log('The app starts on a phone.');
process.exit(0);
