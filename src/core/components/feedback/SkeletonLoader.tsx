import { type ReactNode, useState } from 'react';
import { type LayoutChangeEvent, type StyleProp, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';

import { Shimmer } from './Shimmer';

interface SkeletonLoaderProps {
  /** The placeholder shapes: opaque views in any colour. */
  children?: ReactNode;
  backgroundColor?: string;
  /** Colour of the band that sweeps over the shapes. */
  highlightColor?: string;
  style?: StyleProp<ViewStyle>;
}

export function SkeletonLoader({
  children,
  backgroundColor = COLORS.GALLERY,
  highlightColor = COLORS.CONCRETE,
  style,
}: SkeletonLoaderProps) {
  const [size, setSize] = useState<{ width: number; height: number }>();

  if (!size) {
    const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent): void =>
      setSize({ width: layout.width, height: layout.height });
    // Hide the shapes until they are measured, because their own colours aren't meant to be visible.
    return (
      <View onLayout={measure} style={{ opacity: 0 }}>
        {children}
      </View>
    );
  }
  return (
    <Shimmer {...size} backgroundColor={backgroundColor} highlightColor={highlightColor} style={style}>
      {children}
    </Shimmer>
  );
}
