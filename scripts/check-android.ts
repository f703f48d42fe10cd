import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';

import { getConfig } from 'expo/config';

// Checks the manifest that the generated native project has, whatever the settings are.

const manifest = readFileSync('android/app/src/main/AndroidManifest.xml', 'utf8');
const { exp } = getConfig(process.cwd(), { skipSDKVersionRequirement: true });
const { associatedDomains, linkScheme } = exp.extra as { associatedDomains: string[]; linkScheme: string };

const granted = [...manifest.matchAll(/<uses-permission android:name="([^"]+)"([^>]*)>/g)]
  .filter(([, , rest]) => !rest!.includes('tools:node="remove"'))
  .map(([, name]) => name!.replace('android.permission.', ''));
assert.deepEqual(granted.sort(), [
  'ACCESS_COARSE_LOCATION',
  'ACCESS_FINE_LOCATION',
  'CAMERA',
  'INTERNET',
  'POST_NOTIFICATIONS',
  'READ_EXTERNAL_STORAGE',
  'VIBRATE',
  'WRITE_EXTERNAL_STORAGE',
]);

assert.match(manifest, /android:allowBackup="false"/);
assert.match(manifest, /android:dataExtractionRules="@xml\/data_extraction_rules"/);
assert.match(readFileSync('android/app/src/main/res/xml/data_extraction_rules.xml', 'utf8'), /<device-transfer>/);

assert.ok(manifest.includes(`<data android:scheme="${linkScheme}"/>`), 'links of the app’s own prefix');
for (const host of associatedDomains) {
  assert.ok(manifest.includes(`android:scheme="https" android:host="${host}" android:pathPrefix="/suite"`), host);
}
console.log('The manifest is as it should be.');
