import { isTovrin } from '@/config/brand';
import { DEVICE_WIDTH } from '@/constants/device';

export const iPhone5 = (): boolean => DEVICE_WIDTH === 320;
export const iPhone6 = (): boolean => DEVICE_WIDTH === 375;
export const iPhone6Plus = (): boolean => DEVICE_WIDTH === 414;

/** How far the wheel of an iOS picker scrolls, by iPhone model; other widths count as an iPhone 6. */
const scrollScaler = (onIPhone5: number, onIPhone6: number, onIPhone6Plus: number) => () => {
  if (iPhone5()) return onIPhone5;
  return iPhone6Plus() ? onIPhone6Plus : onIPhone6;
};

export const getPickerScrollScalerOnboardingBirthdayiOS = scrollScaler(0.35, 0.17, 0.06);
export const getPickerScrollScalerOnboardingCountryiOS = scrollScaler(0.5, 0.29, 0.18);
export const getPickerScrollScalerOnboardingStateiOS = scrollScaler(0.92, 0.66, 0.52);
export const getPickerScrollScalerProfileBirthdayiOS = isTovrin()
  ? scrollScaler(0.66, 0.43, 0.3)
  : scrollScaler(0.6, 0.39, 0.27);
export const getPickerScrollScalerProfileCountryiOS = scrollScaler(0.04, -0.11, -0.18);
export const getPickerScrollScalerProfileStateiOS = scrollScaler(0.46, 0.26, 0.16);
