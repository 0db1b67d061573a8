import * as StoreReview from 'expo-store-review';
import { Linking } from 'react-native';

/**
 * Opens the system's rating dialog, or the app's page in the store if there is none. Returns false if neither could be
 * opened. The systems don't report whether the customer has rated the app.
 */
export async function askForStoreReview(storePage: string): Promise<boolean> {
  try {
    if (await StoreReview.isAvailableAsync()) {
      await StoreReview.requestReview();
      return true;
    }
  } catch {
    // Open the store's page instead.
  }
  return Linking.openURL(storePage).then(
    () => true,
    () => false,
  );
}
