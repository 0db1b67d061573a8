import { DEVICE_HEIGHT } from '@/constants/device';

const REFERENCE_HEIGHT = 780;

/** A font size that grows with the screen: `size` is meant for one of the reference height. */
export function responsiveFontSize(size: number): number {
  return Math.round((size * DEVICE_HEIGHT) / REFERENCE_HEIGHT);
}
