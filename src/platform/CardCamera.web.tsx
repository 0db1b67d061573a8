import type { CardCameraProps } from './cardCameraTypes';

/** Browsers can't read text in pictures. */
export const canScanCards = false;

export const CardCamera = (_props: CardCameraProps) => null;
