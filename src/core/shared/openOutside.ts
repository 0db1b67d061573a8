import { openUrl } from '@/platform/links';

/**
 * Opens a URL outside the app. Resolves to false if no app on the device can open the URL. Don't check `canOpenURL`
 * first: phones hide installed apps from each other, so `canOpenURL` can return false even for the dialler.
 */
export const openOutside = (address: string): Promise<boolean> =>
  openUrl(address).then(
    () => true,
    () => false,
  );
