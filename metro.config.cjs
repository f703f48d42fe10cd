const { join } = require('node:path');

// Marks the bundle and its source map with the same key, by which crash reports find their files and lines.
const getConfig = process.env.SENTRY_DSN
  ? require('@sentry/react-native/metro').getSentryExpoConfig
  : require('expo/metro-config').getDefaultConfig;
const config = getConfig(__dirname);

config.resolver.resolveRequest = (context, name, platform) => {
  // The package's "imports" name exact files; here "#/device/push" must also find push.web.ts.
  if (name.startsWith('#/'))
    return context.resolveRequest(context, join(__dirname, 'src', name.slice(2)), platform);
  // The library of Material controls asks by several names for an icon font of 1.3 MB; it draws the app's own icons.
  if (name.endsWith('vector-icons/MaterialCommunityIcons')) return { type: 'empty' };
  // The markdown editor would bring its development build along, an eighth of the bundle.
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

// Modules run when they are first used, so that start-up runs only its own.
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (...args) => {
  const options = await getTransformOptions(...args);
  return { ...options, transform: { ...options.transform, inlineRequires: true } };
};

module.exports = config;
