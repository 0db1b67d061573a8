const { withMainActivity } = require('expo/config-plugins');

const START = '    super.onCreate(null)\n';

// `onNewIntent` ignores intents without a link: Android sends such an intent when the customer taps the app's icon.
// `forgetOpenedLink` keeps links from payment pages (scheme "qav"). The app must not miss any of these links, and it
// stores which ones it has handled.
const METHODS = `
  override fun onNewIntent(intent: Intent) {
    if (intent.data != null) setIntent(intent)
    super.onNewIntent(intent)
  }

  override fun onRestart() {
    super.onRestart()
    forgetOpenedLink()
  }

  private fun forgetOpenedLink() {
    if (intent?.scheme?.startsWith("qav") != true) setIntent(Intent(Intent.ACTION_MAIN))
  }
}
`;

/**
 * Makes sure that a launch on Android opens the current link, and never an old one. React Native reads the link from
 * the activity's intent.
 *
 * If Android has killed the app in the background, a new link first restores the activity with its old intent. The new
 * intent follows before React Native is running, so React Native would miss it. Therefore `onNewIntent` stores the new
 * intent in the activity.
 *
 * The old intent is removed when the activity is restored, and when the customer returns to the app. Otherwise a
 * restart of the app, for example after an update, would open the old link again.
 */
module.exports = (config) =>
  withMainActivity(config, (file) => {
    const activity = file.modResults.contents;
    if (!activity.includes(START) || activity.includes('fun onNewIntent')) {
      throw new Error('The generated MainActivity has changed: config/withOpenedLinks.js no longer fits.');
    }
    file.modResults.contents = activity
      .replace('import android.os.Bundle\n', 'import android.content.Intent\nimport android.os.Bundle\n')
      .replace(
        START,
        `    val isFromRecents = ((intent?.flags ?: 0) and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (savedInstanceState != null || isFromRecents) forgetOpenedLink()
${START}`,
      )
      .replace(/\n}\s*$/, () => `\n${METHODS}`);
    return file;
  });
