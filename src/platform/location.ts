import * as Location from 'expo-location';

import { askForPermission } from './outsideFlow';

type LocationPermission = 'granted' | 'denied' | 'undetermined';

export interface Position {
  latitude: number;
  longitude: number;
}

/**
 * Rejects if the phone doesn't find its position within `timeout` milliseconds: indoors, it may search forever.
 * iPhones can need ten seconds, since they wait until the position is accurate enough.
 */
export async function getCurrentPosition(timeout = 15_000): Promise<Position> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const limit = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error('The position took too long')), timeout);
  });
  const reading = Location.getCurrentPositionAsync({
    accuracy: Location.Accuracy.Balanced,
    // Prevents Android from asking the customer to turn on location services each time the store finder opens.
    mayShowUserSettingsDialog: false,
  });
  try {
    const { coords } = await Promise.race([reading, limit]);
    return { latitude: coords.latitude, longitude: coords.longitude };
  } finally {
    clearTimeout(timer);
  }
}

/** "denied" means that the system no longer shows its permission dialog. Android shows the dialog up to twice. */
export async function locationPermission(): Promise<LocationPermission> {
  const { status, canAskAgain } = await Location.getForegroundPermissionsAsync();
  return status === 'denied' && canAskAgain ? 'undetermined' : status;
}

export async function requestLocationPermission(): Promise<LocationPermission> {
  const { getForegroundPermissionsAsync, requestForegroundPermissionsAsync } = Location;
  return (await askForPermission(getForegroundPermissionsAsync, requestForegroundPermissionsAsync)).status;
}
