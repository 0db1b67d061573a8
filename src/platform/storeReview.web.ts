import { showActionSheet } from './dialogs';
import { sendRecord } from './records';
import { systemText } from './systemText';

const STARS = [5, 4, 3, 2, 1];

/** Replaces the system's rating dialog. */
export async function askForStoreReview(_storePage: string): Promise<boolean> {
  const options = [...STARS.map((stars) => '★'.repeat(stars)), systemText('Not Now', 'Plus tard')];
  const chosen = await showActionSheet({
    title: systemText('Tap the stars to rate this app', 'Touchez les étoiles pour évaluer cette application'),
    options,
    cancelIndex: STARS.length,
  });
  if (STARS[chosen]) sendRecord('store-rating', { stars: STARS[chosen] });
  return true;
}
