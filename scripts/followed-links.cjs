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
 * The phone ends apps that are out of sight, and starts them again with the link or message that once started them.
 * That one was followed then; a new one arrives before anything listens, to be asked for later.
 */
module.exports = (config) =>
  withMainActivity(config, (mod) => {
    const { contents } = mod.modResults;
    if (!contents.includes(createAgain)) mod.modResults.contents = contents.replace(create, createAgain);
    return mod;
  });
