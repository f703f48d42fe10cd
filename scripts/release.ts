import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { isAbsolute } from 'node:path';

const { env } = process;
const needs: Record<string, unknown> = {
  URL_API: env.URL_API,
  URL_WS: env.URL_WS,
  WEB_DOMAIN: env.WEB_DOMAIN,
  NETWORK_ID: env.NETWORK_ID,
  APP_NAME: env.APP_NAME,
  ANDROID_PACKAGE: env.ANDROID_PACKAGE,
  LINK_SCHEME: env.LINK_SCHEME,
  ASSOCIATED_DOMAINS: env.ASSOCIATED_DOMAINS,
  'the signing key (SIGNING_KEYSTORE, the full path of its file; SIGNING_KEY; SIGNING_PASSWORD)':
    isAbsolute(env.SIGNING_KEYSTORE ?? '') &&
    existsSync(env.SIGNING_KEYSTORE!) &&
    env.SIGNING_KEY &&
    env.SIGNING_PASSWORD,
  'the Android SDK (ANDROID_HOME)': existsSync(env.ANDROID_HOME ?? ''),
};
const missing = Object.keys(needs).filter((name) => !needs[name]);
if (missing.length > 0) {
  console.error(`A release can't be built without ${missing.join(', ')}.`);
  process.exit(1);
}

// Without a token, the failed upload of the source map would fail the build.
const sentry = env.SENTRY_AUTH_TOKEN ? {} : { SENTRY_ALLOW_FAILURE: 'true' };
const { status } = spawnSync(
  'expo prebuild --platform android --no-install --clean && cd android && ' +
    // Gradle runs Node.js, too; a running daemon would use the one that it was started with.
    './gradlew --no-daemon bundleRelease',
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
