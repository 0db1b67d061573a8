import { useContext } from 'react';
import { StyleSheet } from 'react-native';

import { DEVICE_WIDTH } from '@/constants/device';
import { AppImage } from '@/core/components/pictures/AppImage';

import { IsInReachContext } from './preloadDistance';

interface PanelPictureProps {
  source: string;
  height: number;
  /** Loads with high priority: for the first picture of the page. */
  isFirst?: boolean;
  /** Defers loading until more important pictures are done. */
  isWaiting?: boolean;
  /** Called when the picture has loaded or failed. */
  onSettled?: () => void;
}

/** Background picture of a panel. Loads lazily, when the panel comes close to the viewport. */
export function PanelPicture({ source, height, isFirst, isWaiting, onSettled }: PanelPictureProps) {
  const isInReach = useContext(IsInReachContext);
  return (
    <AppImage
      source={isInReach && !isWaiting ? source : null}
      style={[styles.picture, { height }]}
      isCutToShape
      priority={isFirst ? 'high' : 'normal'}
      onLoad={onSettled}
      onError={onSettled}
    />
  );
}

const styles = StyleSheet.create({
  picture: { position: 'absolute', top: 0, left: 0, width: DEVICE_WIDTH },
});
