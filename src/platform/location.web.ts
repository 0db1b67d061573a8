import { type PermissionState, readPermission, requestPermission } from './permissions';
import { readBuildSettings } from './settings';

type LocationPermission = PermissionState;

export interface Position {
  latitude: number;
  longitude: number;
}

const MONTREAL = { latitude: 45.5019, longitude: -73.5674 };
const NEW_YORK = { latitude: 40.7506, longitude: -73.9935 };

/**
 * Returns the browser's position if no prompt is needed, otherwise the position of a big city in the build's country.
 */
export async function getCurrentPosition(timeout = 15_000): Promise<Position> {
  if (readPermission('location') !== 'granted') throw new Error('Location permission not granted');
  const cityOfBuild = readBuildSettings().APP_ID?.includes('.us') ? NEW_YORK : MONTREAL;
  const state = await navigator.permissions?.query({ name: 'geolocation' }).catch(() => undefined);
  if (state?.state !== 'granted') return cityOfBuild;
  return new Promise((resolve) => {
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => resolve({ latitude: coords.latitude, longitude: coords.longitude }),
      () => resolve(cityOfBuild),
      { timeout },
    );
  });
}

export async function locationPermission(): Promise<LocationPermission> {
  return readPermission('location');
}

export async function requestLocationPermission(): Promise<LocationPermission> {
  return requestPermission('location');
}
