const { withDangerousMod } = require('expo/config-plugins');
const { readFileSync, writeFileSync } = require('node:fs');
const { join } = require('node:path');

const rule = `
-keepnames class * extends expo.modules.kotlin.exception.CodedException
`;

/** Keeps error class names: codes derive from them, and releases shorten names. */
module.exports = (config) =>
  withDangerousMod(config, [
    'android',
    (mod) => {
      const file = join(mod.modRequest.platformProjectRoot, 'app/proguard-rules.pro');
      const rules = readFileSync(file, 'utf8');
      if (!rules.includes(rule)) writeFileSync(file, rules + rule);
      return mod;
    },
  ]);
