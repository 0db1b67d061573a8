import { whenAppIsReady } from '@/links/whenAppIsReady';
import { getPendingPhoto } from '@/platform/photos';
import { LogService } from '@/runtime/LogService';
import { store } from '@/store';
import { resumePhotoSearch } from '@/store/visualSearch';

/** Searches the photo during which Android has ended the app. One for a review is lost with the review's form. */
export async function takeUpPendingPhoto(): Promise<void> {
  try {
    // Only the search asks for the picture as text.
    const base64 = (await getPendingPhoto())?.base64;
    if (!base64) return;
    await whenAppIsReady();
    store.dispatch(resumePhotoSearch(base64));
  } catch (error) {
    LogService.info('Photos', 'A pending photo could not be read', error);
  }
}
