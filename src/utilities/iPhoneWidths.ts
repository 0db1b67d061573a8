import { isTovrin } from '@/config/brand';
import { DEVICE_WIDTH } from '@/constants/device';

/** Whether the window has the width of a certain iPhone model. */
export const iPhoneWidths = {
  iPhone5: (): boolean => DEVICE_WIDTH === 320,
  iPhone6: (): boolean => DEVICE_WIDTH === 375,
  iPhone6Plus: (): boolean => DEVICE_WIDTH === 414,
};

export const checkIfIPhone5 = iPhoneWidths.iPhone5;

/** Scroll factors for the pickers in older forms, by iPhone width. */
const scroller = (iPhone5: number, iPhone6: number, iPhone6Plus: number) => (): number => {
  if (iPhoneWidths.iPhone5()) return iPhone5;
  return iPhoneWidths.iPhone6Plus() ? iPhone6Plus : iPhone6;
};

export const getPickerScrollScalerOnboardingBirthdayiOS = scroller(0.35, 0.17, 0.06);
export const getPickerScrollScalerOnboardingCountryiOS = scroller(0.5, 0.29, 0.18);
export const getPickerScrollScalerOnboardingStateiOS = scroller(0.92, 0.66, 0.52);
export const getPickerScrollScalerProfileBirthdayiOS = isTovrin()
  ? scroller(0.66, 0.43, 0.3)
  : scroller(0.6, 0.39, 0.27);
export const getPickerScrollScalerProfileCountryiOS = scroller(0.04, -0.11, -0.18);
export const getPickerScrollScalerProfileStateiOS = scroller(0.46, 0.26, 0.16);

interface TabPlace {
  screenWidth: number;
  scrollViewWidth: number;
  tabPosition: number;
  tabWidth: number;
  widthOfRemainingIcons: number;
}

/** The scroll offset that centres a tab in a row of tabs. */
export function getScrollToPosition(place: TabPlace): number {
  const half = (place.screenWidth - place.tabWidth) / 2;
  const offset = place.tabPosition - half;
  if (offset < 0) return 0;
  return place.widthOfRemainingIcons < half ? place.scrollViewWidth - place.screenWidth : offset;
}
