/*
 * Lays out the three parts of a header on top of each other, without knowing what they contain.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';

interface NavigationHeaderProps {
  style?: StyleProp<ViewStyle>;
  leftComponent?: ReactNode;
  titleComponent?: ReactNode;
  rightComponent?: ReactNode;
}

/** The frame of the navigation bar. The title takes up the full width, with the buttons on top. */
export const NavigationHeader = ({ style, leftComponent, titleComponent, rightComponent }: NavigationHeaderProps) => (
  <View style={[styles.bar, style]}>
    <View style={styles.title}>{titleComponent}</View>
    <View style={[styles.side, styles.left]}>{leftComponent}</View>
    <View style={[styles.side, styles.right]}>{rightComponent}</View>
  </View>
);

/**
 * The wide title in `NavigationBar` depends on this share: 1 - 2 * 0.048 = 0.904 of the width
 * remains between the edges. Change both together.
 */
const EDGE = DEVICE_WIDTH * 0.048;

/**
 * The bar needs a fixed height for each platform, because its children are positioned absolutely
 * and so add no height of their own.
 */
const styles = BrandStyleSheet.create({
  bar: {
    flexDirection: 'row',
    backgroundColor: COLORS.WHITE,
    ios: { height: 44 },
    android: { height: 56 },
  },
  title: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  side: { position: 'absolute', top: 0, bottom: 0, justifyContent: 'center' },
  left: { left: EDGE },
  right: { right: EDGE },
});
