const { withAppDelegate, withMainActivity } = require('expo/config-plugins');

const IOS_CALL = 'RedirectComponent.applicationDidOpen(from: url)';
const ANDROID_CALL = 'AdyenCheckout.handleIntent(intent)';

/**
 * Passes only links from payment pages (scheme `qavkestrine` or `qavtovrin`) to the payment component. The component
 * would treat any other link as the result of a payment, even after the customer has left the payment page.
 */
module.exports = (config) => {
  const withIos = withAppDelegate(config, (file) => {
    file.modResults.contents = file.modResults.contents.replaceAll(
      IOS_CALL,
      `(url.scheme?.hasPrefix("qav") == true && ${IOS_CALL})`,
    );
    return file;
  });
  return withMainActivity(withIos, (file) => {
    file.modResults.contents = file.modResults.contents.replaceAll(
      ANDROID_CALL,
      `if (intent.scheme?.startsWith("qav") == true) ${ANDROID_CALL}`,
    );
    return file;
  });
};
