const { withAppDelegate } = require('expo/config-plugins');

const ASKED = 'RedirectComponent.applicationDidOpen(from: url)';

/**
 * On iPhones, passes only links from payment pages to the payment component. The component would treat any other link
 * as the result of a payment, even after the customer has left the payment page.
 */
module.exports = (config) =>
  withAppDelegate(config, (file) => {
    file.modResults.contents = file.modResults.contents.replaceAll(
      ASKED,
      `(url.scheme?.hasPrefix("qav") == true && ${ASKED})`,
    );
    return file;
  });
