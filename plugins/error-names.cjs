const { withDangerousMod } = require('expo/config-plugins');
const { readFileSync, writeFileSync } = require('node:fs');
const { join } = require('node:path');

const rule = `
-keepnames class * extends expo.modules.kotlin.exception.CodedException
`;

/** Releases shorten the names of classes, but Expo makes the codes of its errors from them. */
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
