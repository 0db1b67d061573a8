import { CameraView } from 'expo-camera';
import { useEffect, useEffectEvent, useRef } from 'react';

import type { CardCameraProps } from './cardCameraTypes';
import { canReadText, readCard } from './cardScanner';
import { useScannerView } from './scannerView';

export const canScanCards = canReadText;

/** Pause between two pictures. */
const PAUSE_MS = 300;

/** A camera view that takes pictures until it has read a card. */
export function CardCamera({ onRead }: CardCameraProps) {
  const camera = useRef<CameraView>(null);
  const { isReady, view } = useScannerView();

  const look = useEffectEvent(async (isOpen: () => boolean) => {
    while (isOpen()) {
      // Ignore a failed picture and take the next one.
      const picture = await camera.current
        ?.takePictureAsync({ quality: 0.7, shutterSound: false })
        .catch(() => undefined);
      const card = picture && (await readCard(picture).catch(() => undefined));
      if (card && isOpen()) return onRead(card);
      await new Promise<void>((resolve) => void setTimeout(resolve, PAUSE_MS));
    }
  });
  useEffect(() => {
    if (!isReady) return undefined;
    let isOpen = true;
    void look(() => isOpen);
    return () => {
      isOpen = false;
    };
  }, [isReady]);

  return <CameraView {...view} ref={camera} animateShutter={false} />;
}
