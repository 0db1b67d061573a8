import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ScrollView } from 'react-native-gesture-handler';

import { ACCESSIBILITY_LABELS } from '@/constants/accessibilityLabels';
import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH, isiOS } from '@/constants/device';
import { choiceTestId, TEST_IDS } from '@/constants/testIds';
import { GestureTouchable } from '@/core/components/buttons/GestureTouchable';
import { toggleState } from '@/core/components/inputs/browserKeys';
import { AppImage } from '@/core/components/pictures/AppImage';
import { mergedTranslator } from '@/localisation';

import { PDPSectionLoader } from './PDPSectionLoader';
import { useProductPageState } from './productPageState';
import { SWATCH_GAP, SWATCH_PICTURE_SIZE, SWATCH_SIZE } from './swatchSizes';

const { DY_LIST_ITEM_COLOR, SCROLLVIEW_COLORS } = TEST_IDS.PDP_SCREEN.COLOR_SELECTOR;

interface ColorSelectorPDPProps {
  /** The code of the displayed colour. */
  colorCode?: string;
  /** Called with the product id of the chosen colour. */
  onSelectColor: (productId: string) => void;
  disabled?: boolean;
  isLoaded: boolean;
  promotion?: string;
  /** Hides the placeholder while the other colours load. */
  omitColorsAreLoaded?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  selectorRowCustomStyle?: StyleProp<ViewStyle>;
}

/** Colour swatches of the product. Colours that are unavailable or failed to load are hidden. */
export function ColorSelectorPDP({
  colorCode,
  onSelectColor,
  disabled = false,
  isLoaded,
  promotion,
  omitColorsAreLoaded = false,
  containerStyle,
  selectorRowCustomStyle,
}: ColorSelectorPDPProps) {
  const { product, colorProducts, areColorsProductLoaded } = useProductPageState();
  const colors = product?.colors;
  return (
    <ScrollView
      horizontal
      scrollsToTop={false}
      bounces={false}
      showsHorizontalScrollIndicator={false}
      pointerEvents={disabled && !isLoaded ? 'none' : 'auto'}
      accessibilityLabel={ACCESSIBILITY_LABELS.COLOR_OPTIONS_SWIPER}
      testID={SCROLLVIEW_COLORS}
      style={[styles.scroll, { marginTop: topMargin(promotion) }, containerStyle]}
      contentContainerStyle={styles.row}
    >
      {colors ? (
        colors.map(({ productId, color, colorName, swatchUrl }, position) => {
          if (!colorProducts[productId]) return null;
          const isActive = color === colorCode;
          return (
            <Swatch
              key={productId}
              picture={swatchUrl}
              name={colorName}
              isActive={isActive}
              isDimmed={disabled}
              onPress={isActive ? undefined : () => onSelectColor(productId)}
              testID={choiceTestId(DY_LIST_ITEM_COLOR, position, true)}
            />
          );
        })
      ) : (
        <View style={[styles.ring, styles.dimmed]}>
          <View style={styles.picture} />
        </View>
      )}
      {!areColorsProductLoaded && !omitColorsAreLoaded && (
        <PDPSectionLoader
          sectionName="ColorSelector"
          selectorRowCustomStyle={[styles.placeholder, selectorRowCustomStyle]}
        />
      )}
    </ScrollView>
  );
}

function topMargin(promotion?: string): number {
  const isWide = DEVICE_WIDTH > 375;
  if (!isiOS()) return isWide ? 0 : 8;
  if (!isWide) return 3;
  return promotion ? 8 : DEVICE_HEIGHT * 0.0173;
}

interface SwatchProps {
  picture?: string;
  name?: string;
  isActive: boolean;
  /** True while a chosen colour loads. The caller ignores presses meanwhile. */
  isDimmed: boolean;
  onPress?: () => void;
  testID: string;
}

const Swatch = memo(function Swatch({ picture, name, isActive, isDimmed, onPress, testID }: SwatchProps) {
  return (
    <GestureTouchable
      accessibilityRole="button"
      accessibilityLabel={[mergedTranslator.t('syte.filters.color'), name].filter(Boolean).join(' ')}
      // Don't set `disabled` or `aria-disabled`: in browsers, the pressed swatch would lose the keyboard focus. Browsers
      // ignore `accessibilityState`.
      accessibilityState={{ selected: isActive, disabled: isDimmed }}
      {...toggleState(isActive)}
      activeOpacity={0.5}
      onPress={onPress}
      testID={testID}
    >
      <View style={[styles.ring, isActive && styles.activeRing, isDimmed && styles.dimmed]}>
        <AppImage source={picture} style={styles.picture} />
      </View>
    </GestureTouchable>
  );
});

const styles = StyleSheet.create({
  scroll: { flexGrow: 0 },
  row: { alignItems: 'center', gap: SWATCH_GAP },
  placeholder: { marginBottom: 0 },
  ring: {
    width: SWATCH_SIZE,
    height: SWATCH_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: COLORS.PORCELAIN_GRAY,
    borderRadius: SWATCH_SIZE / 2,
  },
  activeRing: { borderColor: COLORS.BLACK, backgroundColor: COLORS.WHITE, padding: 2 },
  dimmed: { opacity: 0.25 },
  picture: {
    width: SWATCH_PICTURE_SIZE,
    height: SWATCH_PICTURE_SIZE,
    borderWidth: 0.3,
    borderColor: COLORS.BLACK,
    borderRadius: SWATCH_PICTURE_SIZE / 2,
    backgroundColor: COLORS.GALLERY,
  },
});
