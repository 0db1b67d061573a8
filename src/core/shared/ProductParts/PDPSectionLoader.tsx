import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH, isiOS } from '@/constants/device';
import { SkeletonLoader } from '@/core/components/feedback/SkeletonLoader';
import { GradientStarIcon } from '@/core/shared/GradientStarIcon';
import { Heart } from '@/core/shared/HeartButton';

import { SWATCH_GAP, SWATCH_SIZE } from './swatchSizes';

interface PDPSectionLoaderProps {
  sectionName: string;
  /** Style of the rows of colours and sizes. */
  selectorRowCustomStyle?: StyleProp<ViewStyle>;
}

const times = (count: number, draw: (index: number) => ReactNode) => Array.from({ length: count }, (_, i) => draw(i));

const Colors = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.selectorRow, style]}>
    {times(7, (i) => (
      <View key={i} style={styles.circle} />
    ))}
  </View>
);

const Sizes = ({ count, style }: { count: number; style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.selectorRow, style]}>
    {times(count, (i) => (
      <View key={i} style={styles.sizeBox} />
    ))}
  </View>
);

const BottomSheet = () => (
  <View style={styles.sheet}>
    <View style={styles.spreadRow}>
      <View style={[styles.line, styles.short]} />
      <View style={[styles.line, styles.short]} />
    </View>
    <View style={[styles.line, styles.long]} />
    <View style={styles.spreadRow}>
      <View style={[styles.line, styles.medium]} />
      <View style={[styles.line, styles.medium]} />
    </View>
    <Colors style={styles.lower} />
    <Sizes count={5} />
    <View style={styles.button} />
  </View>
);

const SECTIONS: Partial<Record<string, (rowStyle?: StyleProp<ViewStyle>) => ReactNode>> = {
  BottomSheet: () => <BottomSheet />,
  ColorSelector: (style) => <Colors style={style} />,
  SizeSelector: (style) => <Sizes count={6} style={style} />,
  Selectors: (style) => (
    <View>
      <Colors style={style} />
      <Sizes count={6} style={style} />
    </View>
  ),
  ProductCarousel: () => <View style={styles.picture} />,
  Reviews: () => (
    <View style={styles.row}>
      {times(5, (i) => (
        <GradientStarIcon key={i} width={13} height={13} value={100} starColor={COLORS.GALLERY} />
      ))}
    </View>
  ),
  WishlistIcon: () => <Heart fill="#EBEBEB" />,
};

/** Skeletons for the parts of the product page that are still loading. */
export function PDPSectionLoader({ sectionName, selectorRowCustomStyle }: PDPSectionLoaderProps) {
  const draw = Object.hasOwn(SECTIONS, sectionName) ? SECTIONS[sectionName] : undefined;
  if (!draw) return null;
  return (
    <SkeletonLoader style={sectionName === 'ProductCarousel' && styles.behind}>
      {draw(selectorRowCustomStyle)}
    </SkeletonLoader>
  );
}

const SHAPE = { backgroundColor: COLORS.GALLERY } as const;

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  sheet: { margin: 12 },
  spreadRow: { flexDirection: 'row', justifyContent: 'space-between' },
  line: { ...SHAPE, height: 13, marginBottom: 12, borderRadius: 3 },
  short: { width: '20%' },
  medium: { width: '30%' },
  long: { width: DEVICE_WIDTH * 0.9, height: DEVICE_HEIGHT * 0.03 },
  selectorRow: { flexDirection: 'row', justifyContent: 'space-between', marginBottom: 20 },
  lower: { marginTop: 15 },
  circle: {
    ...SHAPE,
    width: SWATCH_SIZE,
    height: SWATCH_SIZE,
    marginRight: SWATCH_GAP,
    borderRadius: SWATCH_SIZE / 2,
  },
  sizeBox: {
    ...SHAPE,
    width: 50,
    height: 32,
    marginLeft: isiOS() ? 0 : 9,
    marginRight: isiOS() ? 12 : 10,
    borderRadius: 4,
  },
  button: {
    ...SHAPE,
    width: DEVICE_WIDTH * 0.9,
    height: DEVICE_HEIGHT * 0.05,
    marginBottom: isiOS() ? 20 : 10,
  },
  picture: { ...SHAPE, width: DEVICE_WIDTH, height: DEVICE_HEIGHT },
  behind: { position: 'absolute', top: 0, left: 0, width: DEVICE_WIDTH, height: DEVICE_HEIGHT },
});
