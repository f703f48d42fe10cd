const { withMainActivity } = require('expo/config-plugins');

const create = `  override fun onCreate(savedInstanceState: Bundle?) {
`;
const createAgain = `  override fun onNewIntent(intent: android.content.Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }

${create}    val isReopened = (intent.flags and android.content.Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (isReopened || savedInstanceState != null) setIntent(android.content.Intent())
`;

/**
 * An app that returns after Android has ended it, or that is reopened from the recent apps, gets the intent that
 * first started it: its link must not be followed again. A new intent arrives before the restarted app listens,
 * so it is stored.
 */
module.exports = (config) =>
  withMainActivity(config, (mod) => {
    const { contents } = mod.modResults;
    if (!contents.includes(createAgain)) mod.modResults.contents = contents.replace(create, createAgain);
    return mod;
  });
