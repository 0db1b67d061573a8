import { DEVICE_HEIGHT } from '@/constants/device';

const REFERENCE_HEIGHT = 780;

/**
 * A font size that grows with the screen: `size` is meant for a screen `referenceHeight` high. Give
 * `DEVICE_HEIGHT` to keep the size as it is.
 */
export function responsiveFontSize(size: number, referenceHeight = REFERENCE_HEIGHT): number {
  return Math.round((size * DEVICE_HEIGHT) / referenceHeight);
}
