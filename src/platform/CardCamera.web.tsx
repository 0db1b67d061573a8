import type { CardCameraProps } from './cardCameraTypes';

/** Browsers read no text from pictures. */
export const canScanCards = false;

export const CardCamera = (_props: CardCameraProps) => null;
