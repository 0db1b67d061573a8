import { StorageKeys } from '@/config/storageKeys';
import { isAndroid } from '@/constants/device';
import { setItem } from '@/platform/keyValueStore';
import { openAppSettings } from '@/platform/links';
import { getCurrentPosition, locationPermission, type Position, requestLocationPermission } from '@/platform/location';

/** The customer doesn't tell the app where the device is. */
export class PositionRefused extends Error {}

/**
 * The device's position, for a search around it. When it can't be read, this opens the device's settings, unless the
 * customer has gone on meanwhile, and rejects.
 */
export async function positionForSearch(isWanted: () => boolean): Promise<Position> {
  const wasRefused = (await locationPermission()) === 'denied';
  const isAllowed = (await requestLocationPermission()) === 'granted';
  // Right after a refusal the settings stay closed. They open the next time, when Android may not ask any more.
  if (!isAllowed && isAndroid() && !wasRefused) throw new PositionRefused();
  try {
    const position = await getCurrentPosition();
    void setItem(StorageKeys.GeoLocationEnabled, 'true');
    return position;
  } catch (error) {
    void setItem(StorageKeys.GeoLocationEnabled, 'false');
    if (isWanted()) void openAppSettings();
    throw isAllowed ? error : new PositionRefused();
  }
}
