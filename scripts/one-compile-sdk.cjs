const { withProjectBuildGradle } = require('expo/config-plugins');

const rule = `
subprojects { library ->
  library.plugins.withId('com.android.library') {
    library.androidComponents.finalizeDsl { it.compileSdk = rootProject.ext.compileSdkVersion }
  }
}
`;

/**
 * Compiles every library against the app's own version of the system. Release builds refuse a library that names
 * an older one than its dependencies ask for.
 */
module.exports = (config) =>
  withProjectBuildGradle(config, (mod) => {
    if (!mod.modResults.contents.includes(rule)) mod.modResults.contents += rule;
    return mod;
  });
