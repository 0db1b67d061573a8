import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import paper from '@/assets/loyalty/paper_texture.png';
import { isTovrin } from '@/config/brand';
import { AppImage } from '@/core/components/pictures/AppImage';

/** Shows a section on a paper texture in Tovrin's app. Kestrine's has none. */
export const PaperGround = ({ style, children }: { style: StyleProp<ViewStyle>; children: ReactNode }) => (
  <View style={style}>
    {isTovrin() && <AppImage source={paper} style={StyleSheet.absoluteFill} />}
    {children}
  </View>
);
