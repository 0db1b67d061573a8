import { StorageKeys } from '@/config/storageKeys';
import { isAndroid } from '@/constants/device';
import { setItem } from '@/platform/keyValueStore';
import { openAppSettings } from '@/platform/links';
import { getCurrentPosition, locationPermission, type Position, requestLocationPermission } from '@/platform/location';

/** The customer doesn't tell the app where the device is. */
export class PositionRefused extends Error {}

/**
 * Where the device is, for a search around it. When that can't be found out, it leads to the device's
 * settings, unless the customer has gone on meanwhile; then it rejects.
 */
export async function positionForSearch(isWanted: () => boolean): Promise<Position> {
  const wasRefused = (await locationPermission()) === 'denied';
  const isAllowed = (await requestLocationPermission()) === 'granted';
  // Whoever has just refused knows why. Later Android may not even ask, and nothing would happen.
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
