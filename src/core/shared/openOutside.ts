import { openUrl } from '@/platform/links';

/**
 * Opens an address outside the app. False when nothing on the device opens it. Doesn't ask the system first:
 * phones keep from an app which others are there, so that they deny even their own dialler.
 */
export const openOutside = (address: string): Promise<boolean> =>
  openUrl(address).then(
    () => true,
    () => false,
  );
