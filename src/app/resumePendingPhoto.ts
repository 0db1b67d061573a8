import { whenAppIsReady } from '@/links/whenAppIsReady';
import { getPendingPhoto } from '@/platform/photos';
import { LogService } from '@/runtime/LogService';
import { store } from '@/store';
import { resumePhotoSearch } from '@/store/visualSearch';

/**
 * Continues a visual search after Android killed the app while the customer took or chose the photo. A photo for a
 * review is dropped, since the review form is no longer open.
 */
export async function resumePendingPhoto(): Promise<void> {
  try {
    // Only the visual search requests photos as base64.
    const base64 = (await getPendingPhoto())?.base64;
    if (!base64) return;
    await whenAppIsReady();
    store.dispatch(resumePhotoSearch(base64));
  } catch (error) {
    LogService.info('Photos', 'A pending photo could not be read', error);
  }
}
