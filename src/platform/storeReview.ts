import * as StoreReview from 'expo-store-review';
import { Linking } from 'react-native';

/**
 * Asks for a rating in the app store: in the app where the system does that, else on the store's page.
 * False when neither could be opened. Whether the customer rates, the systems keep to themselves.
 */
export async function askForStoreReview(storePage: string): Promise<boolean> {
  try {
    if (await StoreReview.isAvailableAsync()) {
      await StoreReview.requestReview();
      return true;
    }
  } catch {
    // The store's page is left.
  }
  return Linking.openURL(storePage).then(
    () => true,
    () => false,
  );
}
