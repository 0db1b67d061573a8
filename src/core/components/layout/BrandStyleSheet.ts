import { type ImageStyle, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import { Brands } from '@/config/brand';
import { getBuildSetting } from '@/config/buildSettings';
import { isAndroid, isiOS } from '@/constants/device';
import { windowSize } from '@/platform/windowSize';

type AnyStyle = ViewStyle | TextStyle | ImageStyle;

const TALL_IOS_HEIGHT = 800;

/** Merged over the base styles in this order: brand styles win over platform styles. */
const VARIANTS = ['ios', 'newIOS', 'android', 'tovrin', 'kestrine'] as const;
type Variant = (typeof VARIANTS)[number];

type StyleWithVariants = AnyStyle & { [Name in Variant]?: AnyStyle | null | false };

type StyleTable<Table> = { [Name in keyof Table]: StyleWithVariants };
type Resolved<Table> = { [Name in keyof Table]: Omit<Table[Name], Variant> };

function activeVariants(): Record<Variant, boolean> {
  const brand = getBuildSetting('PROJECT');
  return {
    ios: isiOS(),
    newIOS: isiOS() && windowSize.height > TALL_IOS_HEIGHT,
    android: isAndroid(),
    tovrin: brand === Brands.Tovrin,
    kestrine: brand === Brands.Kestrine,
  };
}

/**
 * Creates a style sheet with brand and platform variants. Call it at module level: the variants are
 * merged once, not on every render.
 */
export const BrandStyleSheet = {
  create<Table extends StyleTable<Table>>(table: Table & StyleTable<Table>): Resolved<Table> {
    const isActive = activeVariants();
    const resolved: Record<string, AnyStyle> = {};

    for (const [name, style] of Object.entries<StyleWithVariants>(table)) {
      const { ios, newIOS, android, tovrin, kestrine, ...base } = style;
      const layers = { ios, newIOS, android, tovrin, kestrine };
      resolved[name] = Object.assign(
        base,
        ...VARIANTS.filter((variant) => isActive[variant]).map((variant) => layers[variant] || null),
      );
    }
    return StyleSheet.create(resolved) as unknown as Resolved<Table>;
  },
};
