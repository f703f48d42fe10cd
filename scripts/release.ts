import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { isAbsolute, resolve } from 'node:path';

const { env } = process;
const isLike = (name: string, pattern: RegExp) => pattern.test(env[name] ?? '');
const address = /^https:\S*[^\s/]$/;
const needs: Record<string, unknown> = {
  'URL_API (https://…, no slash at its end)': isLike('URL_API', address),
  'URL_PAYMENT (the same, or unset)': !env.URL_PAYMENT || isLike('URL_PAYMENT', address),
  'URL_WS (wss://…, no slash at its end)': isLike('URL_WS', /^wss:\S*[^\s/]$/),
  'WEB_DOMAIN (only the domain)': isLike('WEB_DOMAIN', /^[a-z\d.-]+$/i),
  NETWORK_ID: env.NETWORK_ID,
  APP_NAME: env.APP_NAME,
  ANDROID_PACKAGE: env.ANDROID_PACKAGE,
  'VERSION_CODE (a number, higher than in the last release)': isLike('VERSION_CODE', /^[1-9]\d*$/),
  // Browsers send it in small letters, and Android tells them apart: no payment page could return.
  'LINK_SCHEME (no capital letters, no ://)': isLike('LINK_SCHEME', /^[a-z][a-z\d+.-]*$/),
  'ASSOCIATED_DOMAINS (only domains, in small letters)': isLike('ASSOCIATED_DOMAINS', /^[a-z\d.,\s-]+$/),
  'both GOOGLE_SERVICES_FILE and FIREBASE_PROJECT_ID, or neither':
    !env.GOOGLE_SERVICES_FILE === !env.FIREBASE_PROJECT_ID,
  // Each build deletes that folder.
  'SIGNING_KEYSTORE outside the folder android': !env.SIGNING_KEYSTORE?.startsWith(`${resolve('android')}/`),
  'the signing key (SIGNING_KEYSTORE, the full path of its file; SIGNING_KEY; SIGNING_PASSWORD)':
    isAbsolute(env.SIGNING_KEYSTORE ?? '') &&
    existsSync(env.SIGNING_KEYSTORE!) &&
    env.SIGNING_KEY &&
    env.SIGNING_PASSWORD,
  'the Android SDK (ANDROID_HOME)': existsSync(env.ANDROID_HOME ?? ''),
};
const missing = Object.keys(needs).filter((name) => !needs[name]);
if (missing.length > 0) {
  console.error(['A release needs', ...missing].join('\n- '));
  process.exit(1);
}

// Without a token, the failed upload of the source map would fail the build.
const sentry = env.SENTRY_AUTH_TOKEN ? {} : { SENTRY_ALLOW_FAILURE: 'true' };
const { status } = spawnSync(
  'expo prebuild --platform android --no-install --clean && cd android && ' +
    // Gradle runs Node.js, too; a running daemon would use the one that it was started with.
    // Checking the libraries often needs more memory than Expo's template allows.
    './gradlew --no-daemon -Dorg.gradle.jvmargs="-Xmx4g -XX:MaxMetaspaceSize=1g" bundleRelease',
  { shell: true, stdio: 'inherit', env: { ...env, ...sentry, EXPO_NO_TELEMETRY: '1' } },
);
if (status !== 0) process.exit(status ?? 1);

console.log('\nFor the store: android/app/build/outputs/bundle/release/app-release.aab');
if (env.SENTRY_DSN && !env.SENTRY_AUTH_TOKEN) {
  console.log(
    'For crash reports with files and lines, not uploaded without SENTRY_AUTH_TOKEN: ' +
      'android/app/build/generated/sourcemaps/react/release/index.android.bundle.map',
  );
}
