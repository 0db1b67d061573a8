import { DEVICE_WIDTH } from '@/constants/device';

/** Whether the window is as wide as that of an iPhone. */
export const iPhoneWidths = {
  iPhone5: (): boolean => DEVICE_WIDTH === 320,
  iPhone6: (): boolean => DEVICE_WIDTH === 375,
  iPhone6Plus: (): boolean => DEVICE_WIDTH === 414,
};

export const checkIfIPhone5 = iPhoneWidths.iPhone5;
