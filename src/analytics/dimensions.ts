import { isAndroid } from '@/constants/device';
import { getCurrentPosition, locationPermission } from '@/platform/location';
import { type CustomDimensions, QAV } from '@/runtime/QAV';

type Dimensions = Record<string, unknown>;

function merge(group: 'GLOBAL' | 'FILTER', dimensions: Dimensions): void {
  const all: CustomDimensions = QAV.CUSTOM_DIMENSIONS;
  QAV.CUSTOM_DIMENSIONS = { ...all, [group]: { ...all[group], ...dimensions } };
}

/** Sets custom dimensions of customer and device. Some older events include them. */
export function analyticsSetCustomDimensions(dimensions: Dimensions): void {
  merge('GLOBAL', dimensions);
}

/** Clears the customer's dimensions on sign-out. Keeps the device's dimensions. */
export function analyticsClearAllCustomDimensions(): void {
  QAV.CUSTOM_DIMENSIONS = {
    GLOBAL: { ...QAV.CUSTOM_DIMENSIONS.GLOBAL, userId: null, isVip: null },
    SEARCH: {},
    SCREEN: { CURRENT: null, PREVIOUS: null },
    FORM_STEP: { CURRENT: null, PREVIOUS: null },
  };
}

export function analyticsSetFilterCustomDimensions(dimensions: Dimensions): void {
  merge('FILTER', dimensions);
}

export function analyticsClearFilterCustomDimensions(): void {
  QAV.CUSTOM_DIMENSIONS = { ...QAV.CUSTOM_DIMENSIONS, FILTER: {} };
}

/** Records the device's position if the location permission has been granted. Never asks for the permission. */
export async function analyticsSetGeolocationCustomDimension(): Promise<void> {
  try {
    if (isAndroid() && (await locationPermission()) !== 'granted') throw new Error('Not permitted');
    const { latitude, longitude } = await getCurrentPosition();
    analyticsSetCustomDimensions({ geoCoords: `${latitude}, ${longitude}`, geolocationEnabled: 'enabled' });
  } catch {
    analyticsSetCustomDimensions({ geolocationEnabled: 'disabled' });
  }
}
