import type { ReactNode } from 'react';
import {
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

import { isTovrin } from '@/config/brand';
import { ICONS } from '@/constants/icons';
import { AppImage } from '@/core/components/pictures/AppImage';

interface QAVImageProps {
  /** URL of the picture. */
  source: string;
  /** Placeholder until the picture has loaded. */
  defaultSource?: ImageSourcePropType;
  resizeMode?: 'cover' | 'contain';
  /** Must contain width and height. */
  style?: StyleProp<ViewStyle>;
  /** Drawn over the picture. */
  children?: ReactNode;
}

/** A picture with its children on top. */
export function QAVImage({ source, defaultSource, resizeMode = 'contain', style, children }: QAVImageProps) {
  const isEmptyTile = defaultSource === ICONS.EMPTY_PRODUCT_TILE;
  return (
    <View style={[styles.frame, style]}>
      <AppImage
        source={source || defaultSource}
        placeholder={defaultSource}
        contentFit={isTovrin() && isEmptyTile ? 'cover' : resizeMode}
        recyclingKey={source}
        style={[StyleSheet.absoluteFill, size(style)]}
      />
      {children}
    </View>
  );
}

/** Returns the style's width and height. If the width is a number, `AppImage` loads without measuring the view. */
function size(style: StyleProp<ViewStyle>): ImageStyle {
  const { width, height } = StyleSheet.flatten(style) ?? {};
  return { width, height };
}

const styles = StyleSheet.create({ frame: { overflow: 'hidden' } });
