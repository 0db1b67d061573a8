import * as Location from 'expo-location';

type LocationPermission = 'granted' | 'denied' | 'undetermined';

export interface Position {
  latitude: number;
  longitude: number;
}

export async function getCurrentPosition(): Promise<Position> {
  const { coords } = await Location.getCurrentPositionAsync({
    accuracy: Location.Accuracy.Balanced,
    // Otherwise Android prompts to enable location services, even for the silent check at start.
    mayShowUserSettingsDialog: false,
  });
  return { latitude: coords.latitude, longitude: coords.longitude };
}

export async function locationPermission(): Promise<LocationPermission> {
  return (await Location.getForegroundPermissionsAsync()).status;
}

export async function requestLocationPermission(): Promise<LocationPermission> {
  return (await Location.requestForegroundPermissionsAsync()).status;
}
