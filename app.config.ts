import type { ExpoConfig } from 'expo/config';

import { LocaleKeys } from './src/rules/locales.ts';

/** The README explains these variables. Build services pass unset ones as empty texts. */
const env = Object.fromEntries(Object.entries(process.env).filter(([, value]) => value));

const associatedDomains = (env.ASSOCIATED_DOMAINS ?? 'members.example.com').split(/[\s,]+/).filter(Boolean);
const linkScheme = env.LINK_SCHEME ?? 'lunvara-demo';
const colorThemeAccent = env.COLOR_THEME_ACCENT ?? '#2d6a6a';

const iconFont = {
  path: './node_modules/@expo-google-fonts/material-symbols-outlined/400Regular/MaterialSymbolsOutlined_400Regular.ttf',
  weight: 400,
};

/** Listed by its path alone, the font is loaded with the first filled icon, not at the start. */
const filledIconFont =
  './node_modules/@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts/MaterialIcons.ttf';

const crashReporter: ExpoConfig['plugins'] = env.SENTRY_DSN
  ? [['@sentry/react-native/expo', { organization: env.SENTRY_ORG, project: env.SENTRY_PROJECT }]]
  : [];

const config: ExpoConfig = {
  name: env.APP_NAME ?? 'Lunvara Demo',
  slug: 'lunvara-member',
  version: '1.0.0',
  scheme: linkScheme,
  platforms: ['android', 'web'],
  orientation: 'default',
  userInterfaceStyle: 'automatic',
  icon: './assets/icon.png',
  android: {
    package: env.ANDROID_PACKAGE ?? 'com.lunvara.member.demo',
    versionCode: Number(env.VERSION_CODE ?? 1),
    // The app's storage holds the member's account and conversations: none of it goes into system backups.
    allowBackup: false,
    adaptiveIcon: { foregroundImage: './assets/icon-foreground.png', backgroundColor: '#ffffff' },
    googleServicesFile: env.GOOGLE_SERVICES_FILE,
    permissions: [
      'android.permission.INTERNET',
      'android.permission.POST_NOTIFICATIONS',
      'android.permission.ACCESS_COARSE_LOCATION',
      'android.permission.ACCESS_FINE_LOCATION',
      'android.permission.CAMERA',
      'android.permission.VIBRATE',
    ],
    // Libraries ask for these without need. The store refuses AD_ID unless its use was declared.
    blockedPermissions: [
      'android.permission.RECORD_AUDIO',
      'android.permission.SYSTEM_ALERT_WINDOW',
      'com.google.android.gms.permission.AD_ID',
    ],
    intentFilters: associatedDomains.map((host) => ({
      action: 'VIEW',
      autoVerify: true,
      category: ['BROWSABLE', 'DEFAULT'],
      data: [{ scheme: 'https', host, pathPrefix: '/suite' }],
    })),
  },
  web: { bundler: 'metro', output: 'single', favicon: './assets/icon.png' },
  experiments: { reactCompiler: true },
  plugins: [
    [
      'expo-splash-screen',
      {
        image: './assets/icon-foreground.png',
        imageWidth: 160,
        backgroundColor: '#ffffff',
        dark: { backgroundColor: '#111414' },
      },
    ],
    './plugins/without-backup.cjs',
    './plugins/one-compile-sdk.cjs',
    './plugins/release-key.cjs',
    './plugins/error-names.cjs',
    './plugins/followed-links.cjs',
    './plugins/http-client.cjs',
    [
      'expo-font',
      {
        android: {
          fonts: [{ fontFamily: 'MaterialSymbolsOutlined', fontDefinitions: [iconFont] }, filledIconFont],
        },
      },
    ],
    ['expo-localization', { supportedLocales: Object.values(LocaleKeys) }],
    [
      'expo-notifications',
      {
        // Android draws only its shape: white on a transparent background.
        icon: './assets/icon-notification.png',
        color: colorThemeAccent,
        defaultChannel: 'fcm_default_notification_channel',
      },
    ],
    ['expo-image-picker', { microphonePermission: false }],
    'expo-video',
    'expo-web-browser',
    ...crashReporter,
  ],
  extra: {
    networkId: env.NETWORK_ID ?? 'demo',
    colorThemeAccent,
    colorThemeSecondary: env.COLOR_THEME_SECONDARY ?? '#1f4a4a',
    associatedDomains,
    linkScheme,
    urlApi: env.URL_API,
    urlWs: env.URL_WS,
    webDomain: env.WEB_DOMAIN,
    urlApp: env.URL_APP,
    urlPayment: env.URL_PAYMENT,
    urlMaps: env.URL_MAPS,
    sentryDsn: env.SENTRY_DSN,
    mixpanelToken: env.MIXPANEL_TOKEN,
    firebaseProjectId: env.FIREBASE_PROJECT_ID,
  },
};

export default config;
