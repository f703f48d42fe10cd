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
 * Android ends apps in the background, and restarts them with the intent that first started them: its link
 * must not be followed again. A new intent arrives before the restarted app listens, so it is stored.
 */
module.exports = (config) =>
  withMainActivity(config, (mod) => {
    const { contents } = mod.modResults;
    if (!contents.includes(createAgain)) mod.modResults.contents = contents.replace(create, createAgain);
    return mod;
  });
