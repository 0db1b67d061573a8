const { withMainActivity } = require('expo/config-plugins');

const START = '    super.onCreate(null)\n';

// A payment page's link is kept: the app stores which one it has dealt with, and must not miss one.
const METHODS = `
  override fun onNewIntent(intent: Intent) {
    setIntent(intent)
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
 * Has Android's activity hold the link that the app has to open now. React Native reads it from there when it starts.
 *
 * After Android has ended the app in the background, it creates the activity with the intent of its first start, and
 * only then passes on the new one. React Native isn't running yet and drops that. The old intent is no reason to open
 * its link or push message again. Neither is the current one after the customer has left: an update may restart the
 * app when they return.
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
