const { join } = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

config.resolver.resolveRequest = (context, name, platform) => {
  // The package's "imports" name exact files; here "#/device/push" must also find push.web.ts.
  if (name.startsWith('#/')) return context.resolveRequest(context, join(__dirname, 'src', name.slice(2)), platform);
  // The gallery of components and the benchmark's empty app start in place of the app.
  const { APP_ENTRY } = process.env;
  if (APP_ENTRY && name === './app' && context.originModulePath.endsWith('entry.tsx')) {
    return context.resolveRequest(context, join(__dirname, APP_ENTRY), platform);
  }
  return context.resolveRequest(context, name, platform);
};

module.exports = config;
