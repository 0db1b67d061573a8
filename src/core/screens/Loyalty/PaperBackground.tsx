import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import paper from '@/assets/loyalty/paper_texture.png';
import { isTovrin } from '@/config/brand';
import { AppImage } from '@/core/components/pictures/AppImage';

/** Draws a paper texture behind a section, but only in Tovrin's app. */
export const PaperBackground = ({ style, children }: { style: StyleProp<ViewStyle>; children: ReactNode }) => (
  <View style={style}>
    {isTovrin() && <AppImage source={paper} style={StyleSheet.absoluteFill} />}
    {children}
  </View>
);
