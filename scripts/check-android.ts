import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';

import { getConfig } from 'expo/config';

import { LocaleKeys } from '../src/rules/locales.ts';

const read = (file: string) => readFileSync(`android/${file}`, 'utf8');
const manifest = read('app/src/main/AndroidManifest.xml');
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

assert.match(manifest, /permission\.AD_ID" tools:node="remove"/, 'the store would ask what it is for');

assert.match(manifest, /android:allowBackup="false"/);
assert.match(manifest, /android:dataExtractionRules="@xml\/data_extraction_rules"/);
assert.match(read('app/src/main/res/xml/data_extraction_rules.xml'), /<device-transfer>/);

assert.match(manifest, /android:supportsRtl="true"/);
assert.match(
  manifest,
  /android:localeConfig="@xml\/locales_config"/,
  'a language of its own in the settings',
);
const offered = read('app/src/main/res/xml/locales_config.xml').matchAll(/<locale android:name="([^"]+)"/g);
assert.deepEqual(
  [...offered].map(([, locale]) => locale),
  Object.values(LocaleKeys),
);

assert.match(manifest, /default_notification_icon" android:resource="@drawable\/notification_icon"/);
assert.match(read('app/build.gradle'), /release\.signingConfig = null/, 'not the key that everybody has');
assert.match(read('app/proguard-rules.pro'), /-keepnames .+CodedException/, 'the codes of errors');
assert.match(read('build.gradle'), /compileSdk = rootProject\.ext\.compileSdkVersion/);

// The demo network uses plain HTTP, and only development builds connect to it.
assert.doesNotMatch(manifest, /usesCleartextTraffic/);
assert.match(read('app/src/debug/AndroidManifest.xml'), /android:usesCleartextTraffic="true"/);

assert.ok(manifest.includes(`<data android:scheme="${linkScheme}"/>`), 'links of the app’s own prefix');
for (const host of associatedDomains) {
  assert.ok(
    manifest.includes(`android:scheme="https" android:host="${host}" android:pathPrefix="/suite"`),
    host,
  );
}
const readClass = (name: string) =>
  read(`app/src/main/java/${exp.android!.package!.replaceAll('.', '/')}/${name}.kt`);
const activity = readClass('MainActivity');
assert.match(activity, /fun onNewIntent[^]+!= null\) setIntent/, 'links reach an app that was ended, once');
const application = readClass('MainApplication');
assert.match(application, /isOneShot\(\) = true[^]+loadReactNative/, 'purchases are sent once');
console.log('The native project is as it should be.');
