import { useContext } from 'react';
import { StyleSheet } from 'react-native';

import { DEVICE_WIDTH } from '@/constants/device';
import { AppImage } from '@/core/components/pictures/AppImage';

import { InReachContext } from './reach';

interface PanelPictureProps {
  source: string;
  height: number;
  /** The first picture of the page goes before everything else. */
  isFirst?: boolean;
  /** Others are to be loaded before this one. */
  isWaiting?: boolean;
  /** Once the picture is there, or can't be had. */
  onSettled?: () => void;
}

/** Fills its panel from behind, as soon as the panel comes near the part of the page in sight. */
export function PanelPicture({ source, height, isFirst, isWaiting, onSettled }: PanelPictureProps) {
  const isInReach = useContext(InReachContext);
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
