import { DEVICE_WIDTH } from '@/constants/device';

export const checkIfIPhone5 = (): boolean => DEVICE_WIDTH === 320;
