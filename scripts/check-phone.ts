import assert from 'node:assert/strict';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';

import { getConfig } from 'expo/config';

import { startDemo } from '../demo/server.ts';
import { startPhone } from './made-up-phone.ts';

// Starts the Android bundle of the given folder on a made-up phone, once in English and once in Arabic, and opens
// screens whose phone side differs from the browser's.

const folder = join(process.argv[2] ?? 'dist/phone', '_expo/static/js/android');
const code = readFileSync(
  join(
    folder,
    readdirSync(folder).find((name) => name.endsWith('.js'))!,
  ),
  'utf8',
);
const { exp: config } = getConfig(process.cwd(), { skipSDKVersionRequirement: true });

const demo = await startDemo();
const { name, value } = demo.signIn({ email: 'nora@lantern.example' });

await visit(
  { languageTag: 'en-US', isRightToLeft: false },
  { '': 'Locations', '/account/bookings': 'Canceled' },
);
await visit({ languageTag: 'ar-EG', isRightToLeft: true }, { '': 'الفروع', '/account/orders': 'ملغى' });
console.log('The app starts on a phone.');
process.exit(0);

/** Opens paths one after the other, each of which must show its text. */
async function visit(
  language: { languageTag: string; isRightToLeft: boolean },
  texts: Record<string, string>,
) {
  const phone = startPhone({
    code,
    config,
    ...language,
    async send(address, { method, headers }, body) {
      const answer = await fetch(address.replace('http://localhost:4000', demo.url), {
        method,
        headers: [...headers, ['Cookie', `${name}=${value}`]],
        body: body && Buffer.from(body),
      });
      return { status: answer.status, text: await answer.text() };
    },
  });
  for (const [path, text] of Object.entries(texts)) {
    if (path) phone.open(`lunvara-demo://suite${path}`);
    const isThere = () => phone.getTexts().includes(text);
    for (let tries = 0; tries < 100 && !isThere() && phone.crashes.length === 0; tries++) await wait(100);
    assert.deepEqual(phone.crashes, []);
    assert.ok(isThere(), `"${text}" at ${path || 'the start'}: ${phone.getTexts().join(' | ')}`);
  }
}
