const { withAppBuildGradle } = require('expo/config-plugins');

const rule = `
android.buildTypes.release.signingConfig = null
if (System.getenv('SIGNING_KEYSTORE')) {
    android.signingConfigs.create('release') {
        storeFile = project.file(System.getenv('SIGNING_KEYSTORE'))
        storePassword = System.getenv('SIGNING_PASSWORD')
        keyAlias = System.getenv('SIGNING_KEY')
        keyPassword = System.getenv('SIGNING_PASSWORD')
    }
    android.buildTypes.release.signingConfig = android.signingConfigs.release
}
`;

/**
 * Signs releases with their own key, not the public debug key. Gradle reads it from the environment, so that
 * the password is never written to a file.
 */
module.exports = (config) =>
  withAppBuildGradle(config, (mod) => {
    if (!mod.modResults.contents.includes(rule)) mod.modResults.contents += rule;
    return mod;
  });
