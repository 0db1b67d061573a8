import { isTovrin } from '@/config/brand';
import { StorageKeys } from '@/config/storageKeys';
import { bundleId, deviceId } from '@/platform/device';
import { getItem } from '@/platform/keyValueStore';
import { os } from '@/platform/os';
import { windowSize } from '@/platform/windowSize';
import { LogService } from '@/runtime/LogService';

export const Platforms = { iOS: 'ios', Android: 'android' } as const;

export const isPlatform = (platform: string): boolean => os === platform;
export const isiOS = (): boolean => isPlatform(Platforms.iOS);
export const isAndroid = (): boolean => isPlatform(Platforms.Android);

// --- Window size at launch. These values don't change when the device is rotated.

export const IPHONE_WIDTH = { LARGEST: 484, LARGE: 428, MEDIUM: 390, SMALL: 375 } as const;

const toPixels = (size: number) => Math.round(size * windowSize.pixelRatio);

export const DEVICE_WIDTH = windowSize.width;
export const DEVICE_HEIGHT = windowSize.height;
export const DEVICE_WIDTH_PX = toPixels(DEVICE_WIDTH);
export const REAL_DEVICE_HEIGHT_PIXELS = toPixels(DEVICE_HEIGHT);

export const isSmallScreenHeight = (): boolean => DEVICE_HEIGHT <= 812;
export const isWideDevice = (): boolean => DEVICE_WIDTH_PX > 750;
export const isSmallHeightDevice = (): boolean => REAL_DEVICE_HEIGHT_PIXELS < 1800;
export const isWiderThanIPhone8 = isiOS() && isWideDevice();

/** Scales a size in proportion to the window's width. The design width is 350. */
export const scale = (size: number): number => (DEVICE_WIDTH / 350) * size;
/** Scales a size in proportion to the window's height. The design height is 812. */
export const verticalScale = (size: number): number => (DEVICE_HEIGHT / 812) * size;
/** Like `scale`, but weaker: with `factor` 0 the size stays the same, with 1 the result is that of `scale`. */
export const moderateScale = (size: number, factor = 0.5): number => size + (scale(size) - size) * factor;

// --- The device

export const DEVICE_UNIQUE_ID = deviceId;
export const BUNDLE_ID = bundleId;
export const DEVICE = { DEVICE_UNIQUE_ID, BUNDLE_ID } as const;

/** The user agent that was stored at launch. Null if there is none, "" if reading it fails. */
export async function getDeviceUserAgent(): Promise<string | null> {
  try {
    return await getItem(StorageKeys.UserAgent);
  } catch (error) {
    LogService.error('UserAgent', 'Unable to identify user agent', error);
    return '';
  }
}

// --- Font families

export const fontFamilyGlobal = 'Neue Montreal';
export const fontFamilyGlobalMedium = 'NeueMontreal-Medium';
export const fontFamilyGlobalRegular = 'NeueMontreal-Regular';
export const fontFamilyGlobalBold = 'NeueMontreal-Bold';
export const fontFamilyGlobalItalic = 'NeueMontreal-Italic';
export const fontFamilyGlobalBoldItalic = 'NeueMontreal-BoldItalic';
export const fontFamilyHelvetica55 = 'HelveticaNeueLTStd-Roman';
export const fontFamilyHelvetica65 = 'HelveticaNeueLTStd-Md';
export const fontFamilyHelvetica75 = 'HelveticaNeueLTStd-Bd';
export const fontFamilyHelvetica77 = 'HelveticaNeueLTStd-BdCn';
export const fontFamilyHelveticaIt = 'HelveticaNeueLTStd-It';
export const fontFamilyAzoSansLight300 = 'AzoSans-Light';
export const fontFamilyAzoSansRegular400 = 'AzoSans-Regular';
export const fontFamilyAzoSansMedium600 = 'AzoSans-Medium';
export const fontFamilyAzoSansBold700 = 'AzoSans-Bold';
export const fontFamilyAzoSansIt400 = 'AzoSans-Italic';

/** Font family of the build's brand. */
export const fontFamily = isTovrin() ? (isAndroid() ? 'helveticaneue' : 'HelveticaNeue') : 'Azo Sans';
export const fontFamilyLoyMedium = isTovrin()
  ? isAndroid()
    ? 'HelveticaNeueLTStd-Md'
    : 'HelveticaNeue'
  : 'Azo Sans Medium';
