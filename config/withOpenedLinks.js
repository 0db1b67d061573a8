const { withMainActivity } = require('expo/config-plugins');

const START = '    super.onCreate(null)\n';

// Keep the link of a payment page: the app stores which of these links it has handled, and must not miss any. Opening
// the app by its icon also calls `onNewIntent`, but without a link.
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
 * Makes Android's activity hold the link that the app must open now. React Native reads the link from there at launch.
 *
 * After Android has killed the app in the background, it creates the activity with the intent of the first launch, and
 * only then passes on the new intent. React Native isn't running yet and drops the new intent. The old intent's link or
 * push message must not be opened again. The same applies to the current intent after the customer has left the app,
 * since an update may restart the app when they return.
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
