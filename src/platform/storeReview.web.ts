import { showAlert } from './dialogs';

/** Replaces the system's rating dialog. */
export function askForStoreReview(): void {
  showAlert('Enjoying the app?', 'Tap a star to rate it.', [{ text: '★★★★★' }, { text: 'Not Now', style: 'cancel' }]);
}
