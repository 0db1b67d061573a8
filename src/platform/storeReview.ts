import * as StoreReview from 'expo-store-review';

/** The system decides whether its rating dialog really shows. */
export function askForStoreReview(): void {
  StoreReview.requestReview().catch(() => undefined);
}
