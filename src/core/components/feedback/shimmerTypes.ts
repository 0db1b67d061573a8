import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface ShimmerProps {
  children?: ReactNode;
  width: number;
  height: number;
  backgroundColor: string;
  highlightColor: string;
  style?: StyleProp<ViewStyle>;
}

export const SWEEP_TIME = 3000;
