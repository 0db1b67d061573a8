const { withAppDelegate } = require('expo/config-plugins');

const ASKED = 'RedirectComponent.applicationDidOpen(from: url)';

/**
 * Has an iPhone hand the payment component only the addresses to which payment pages return. It waits for one even
 * after the customer has left the page, and would take any other link for the page's answer.
 */
module.exports = (config) =>
  withAppDelegate(config, (file) => {
    file.modResults.contents = file.modResults.contents.replaceAll(
      ASKED,
      `(url.scheme?.hasPrefix("qav") == true && ${ASKED})`,
    );
    return file;
  });
