const { withAppDelegate } = require('expo/config-plugins');

const ASKED = 'RedirectComponent.applicationDidOpen(from: url)';

/**
 * On iPhones, passes links to the payment component only if a payment page returns with them. The component waits for a
 * link even after the customer has left the page, and would treat any other link as the page's result.
 */
module.exports = (config) =>
  withAppDelegate(config, (file) => {
    file.modResults.contents = file.modResults.contents.replaceAll(
      ASKED,
      `(url.scheme?.hasPrefix("qav") == true && ${ASKED})`,
    );
    return file;
  });
