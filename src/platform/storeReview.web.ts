import { showActionSheet } from './dialogs';
import { sendRecord } from './records';

const STARS = [5, 4, 3, 2, 1];

/** Replaces the system's rating dialog. */
export async function askForStoreReview(_storePage: string): Promise<boolean> {
  const options = [...STARS.map((stars) => '★'.repeat(stars)), 'Not Now'];
  const chosen = await showActionSheet({ title: 'Tap the stars to rate this app', options, cancelIndex: STARS.length });
  if (STARS[chosen]) sendRecord('store-rating', { stars: STARS[chosen] });
  return true;
}
