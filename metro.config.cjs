const { join } = require('node:path');

const getConfig = process.env.SENTRY_DSN
  ? require('@sentry/react-native/metro').getSentryExpoConfig
  : require('expo/metro-config').getDefaultConfig;
const config = getConfig(__dirname);

// Browser builds contain the settings, which the cache would keep from an earlier build.
const { exp } = require('expo/config').getConfig(__dirname, { skipSDKVersionRequirement: true });
config.cacheVersion = JSON.stringify(exp);

config.resolver.resolveRequest = (context, name, platform) => {
  // The package's "imports" name exact files; here "#/device/push" must also find push.web.ts.
  if (name.startsWith('#/'))
    return context.resolveRequest(context, join(__dirname, 'src', name.slice(2)), platform);
  // React Native Paper would bundle an icon font of 1.3 MB, which the app doesn't need.
  if (name.endsWith('vector-icons/MaterialCommunityIcons')) return { type: 'empty' };
  // Otherwise the bundle would also contain Lexical's development build, an eighth of its size.
  if (/^(@lexical\/|lexical$)/.test(name)) {
    const unstable_conditionNames = [...context.unstable_conditionNames, 'production'];
    return context.resolveRequest({ ...context, unstable_conditionNames }, name, platform);
  }
  // The gallery of components and the benchmark's empty app start in place of the app.
  const { APP_ENTRY } = process.env;
  if (APP_ENTRY && name === './app' && context.originModulePath.endsWith('entry.tsx')) {
    return context.resolveRequest(context, join(__dirname, APP_ENTRY), platform);
  }
  return context.resolveRequest(context, name, platform);
};

const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (...args) => {
  const options = await getTransformOptions(...args);
  return { ...options, transform: { ...options.transform, inlineRequires: true } };
};

module.exports = config;
