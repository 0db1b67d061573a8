import { canOpenUrl, openUrl } from '@/platform/links';

/** Opens an address outside the app. False when nothing on the device opens it. */
export async function openOutside(address: string): Promise<boolean> {
  try {
    if (!(await canOpenUrl(address))) return false;
    await openUrl(address);
    return true;
  } catch {
    return false;
  }
}
