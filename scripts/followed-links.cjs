const { withMainActivity } = require('expo/config-plugins');

const create = `  override fun onCreate(savedInstanceState: Bundle?) {
`;
const createAgain = `  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }

${create}    if (savedInstanceState != null) setIntent(android.content.Intent())
`;

/**
 * Android ends hidden apps, and restarts them with the intent that first started them, which must not be
 * followed again. A new intent arrives before anything listens, so it is stored to be read later.
 */
module.exports = (config) =>
  withMainActivity(config, (mod) => {
    const { contents } = mod.modResults;
    if (!contents.includes(createAgain)) mod.modResults.contents = contents.replace(create, createAgain);
    return mod;
  });
