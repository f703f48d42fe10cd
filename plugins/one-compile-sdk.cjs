const { withProjectBuildGradle } = require('expo/config-plugins');

const rule = `
subprojects { library ->
  library.plugins.withId('com.android.library') {
    library.androidComponents.finalizeDsl { it.compileSdk = rootProject.ext.compileSdkVersion }
  }
}
`;

/**
 * Compiles all libraries with the app's `compileSdk`. Release builds refuse a library with an older one than
 * its dependencies require.
 */
module.exports = (config) =>
  withProjectBuildGradle(config, (mod) => {
    if (!mod.modResults.contents.includes(rule)) mod.modResults.contents += rule;
    return mod;
  });
