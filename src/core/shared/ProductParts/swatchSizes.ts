import { DEVICE_HEIGHT } from '@/constants/device';

export const SWATCH_SIZE = DEVICE_HEIGHT * 0.0431;
export const SWATCH_PICTURE_SIZE = DEVICE_HEIGHT * 0.0291;
export const SWATCH_GAP = 10;
