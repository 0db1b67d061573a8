import { StorageKeys } from '@/config/storageKeys';
import { isAndroid } from '@/constants/device';
import { setItem } from '@/platform/keyValueStore';
import { openAppSettings } from '@/platform/links';
import { getCurrentPosition, locationPermission, type Position, requestLocationPermission } from '@/platform/location';

/** The customer has denied access to the device's position. */
export class PositionRefused extends Error {}

/**
 * Reads the device's position for a store search. If that fails, opens the device's settings and rejects. The settings
 * stay closed if `isWanted` returns false, for example because the customer has closed the search.
 */
export async function positionForSearch(isWanted: () => boolean): Promise<Position> {
  const isDialogShown = (await locationPermission()) !== 'denied';
  const isAllowed = (await requestLocationPermission()) === 'granted';
  // Don't open the settings right after the customer has denied the permission.
  if (!isAllowed && isAndroid() && isDialogShown) throw new PositionRefused();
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
