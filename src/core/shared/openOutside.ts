import { openUrl } from '@/platform/links';

/**
 * Opens a URL outside the app. Resolves to false if no app on the device can open the URL. Doesn't check that first:
 * phones hide the installed apps from each other, and even deny that they have a dialler.
 */
export const openOutside = (address: string): Promise<boolean> =>
  openUrl(address).then(
    () => true,
    () => false,
  );
