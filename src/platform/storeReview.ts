import * as StoreReview from 'expo-store-review';
import { Linking } from 'react-native';

/**
 * Opens the system's rating dialog. If the dialog isn't available, opens the app's page in the store. Returns false if
 * that fails, too. The result doesn't say whether the customer has rated the app: the systems don't report this.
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
