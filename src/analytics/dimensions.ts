import { isAndroid } from '@/constants/device';
import { getCurrentPosition, locationPermission } from '@/platform/location';
import { type CustomDimensions, QAV } from '@/runtime/QAV';

type Dimensions = Record<string, unknown>;

function merge(group: 'GLOBAL' | 'FILTER', dimensions: Dimensions): void {
  const all: CustomDimensions = QAV.CUSTOM_DIMENSIONS;
  QAV.CUSTOM_DIMENSIONS = { ...all, [group]: { ...all[group], ...dimensions } };
}

/** What is known of the shopper and the device; some events carry it. */
export function analyticsSetCustomDimensions(dimensions: Dimensions): void {
  merge('GLOBAL', dimensions);
}

/** For a sign-out: forgets who it was, keeps what concerns the device. */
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

/** Notes where the shopper is, if the app may know. It never asks for the permission. */
export async function analyticsSetGeolocationCustomDimension(): Promise<void> {
  try {
    if (isAndroid() && (await locationPermission()) !== 'granted') throw new Error('Not permitted');
    const { latitude, longitude } = await getCurrentPosition();
    analyticsSetCustomDimensions({ geoCoords: `${latitude}, ${longitude}`, geolocationEnabled: 'enabled' });
  } catch {
    analyticsSetCustomDimensions({ geolocationEnabled: 'disabled' });
  }
}
