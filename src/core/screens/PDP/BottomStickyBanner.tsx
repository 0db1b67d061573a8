import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import {
  ActivityIndicator,
  type Animated as RNAnimated,
  type LayoutChangeEvent,
  Pressable,
  StyleSheet,
  View,
} from 'react-native';
import Animated, {
  interpolateColor,
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH, isiOS } from '@/constants/device';
import { TEST_IDS } from '@/constants/testIds';
import { Button } from '@/core/components/buttons/Button';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { useIsAboveKeyboard } from '@/core/components/layout/screenEdges';
import { FadeContainer } from '@/core/components/motion/FadeContainer';
import { AppImage } from '@/core/components/pictures/AppImage';
import { textStyles } from '@/core/components/text/textStyles';
import { useProductPageState } from '@/core/shared/ProductParts/productPageState';
import type { ProductSku } from '@/domain/product';
import { mergedTranslator } from '@/localisation';
import { formatReceiptPrice } from '@/utilities/prices';

import { Refs } from './Refs';

const { BUTTON_SELECT_SIZE, ADD_TO_BAG_OR_NOTIFY_ME } = TEST_IDS.PDP_SCREEN.BOTTOM_STICKY_BANNER;

export const BANNER_HEIGHT = DEVICE_HEIGHT * (isiOS() ? 0.125 : 0.117);

interface BottomStickyBannerProps {
  /** The chosen size. Undefined if no size is chosen, or if the shown colour doesn't exist in that size. */
  sku?: ProductSku;
  /** Caption of the bag button. */
  addToBagText: string;
  addToBagPressed: () => void;
  /** True while a request for this size is running. */
  isBusy: boolean;
  selectSizePressed: () => void;
  drawerUp: boolean;
  /** Whether a size has been chosen on this page. The banner then shows the product beside the bag button. */
  sizeSelectedAtLeastOnce: boolean;
  setSizeSelectedAtLeastOnce: (isSelected: boolean) => void;
  opacity: RNAnimated.Value;
  /** 0 normally, 1 while the colours are inverted because a notice is shown. */
  flash: SharedValue<number>;
  onLayout?: (event: LayoutChangeEvent) => void;
}

/**
 * The bar at the bottom of the product page. Its button leads to the sizes until the customer has chosen a size, then
 * adds the product to the bag.
 */
export function BottomStickyBanner(props: BottomStickyBannerProps) {
  const { drawerUp, sizeSelectedAtLeastOnce, setSizeSelectedAtLeastOnce, opacity } = props;
  const { selectedSize } = useProductPageState();
  const { bottom } = useSafeAreaInsets();
  const isAboveKeyboard = useIsAboveKeyboard();
  useFocusEffect(
    useCallback(() => {
      // Keep the product row while the sheet is up: the customer may be choosing another size.
      if (!selectedSize && !drawerUp) setSizeSelectedAtLeastOnce(false);
      else if (selectedSize) setSizeSelectedAtLeastOnce(true);
    }, [drawerUp, selectedSize, setSizeSelectedAtLeastOnce]),
  );
  // Hide the banner while Android's keyboard is open. Otherwise the banner would cover the search field of the reviews,
  // which Android moves to just above the keyboard.
  if (isAboveKeyboard) return null;
  return (
    <View
      onLayout={props.onLayout}
      style={[styles.banner, { paddingBottom: bottom }, sizeSelectedAtLeastOnce && styles.line]}
    >
      <FadeContainer
        opacity={opacity}
        containerStyle={styles.content}
        content={
          sizeSelectedAtLeastOnce ? (
            <ProductRow {...props} />
          ) : (
            <Button
              variant="main"
              caption={mergedTranslator.t('PDP.sizeSelectorHeader')}
              captionStyles={styles.selectSize}
              onPress={props.selectSizePressed}
              accessibilityHint="Press to select size"
              testID={BUTTON_SELECT_SIZE}
            />
          )
        }
      />
    </View>
  );
}

const LONGEST_COLOR = 16;
const shorten = (text: string) => (text.length > LONGEST_COLOR ? `${text.slice(0, LONGEST_COLOR)}...` : text);

function ProductRow({ sku, addToBagText, addToBagPressed, isBusy, flash }: BottomStickyBannerProps) {
  const { page, product, selectedSize, selectedPrice } = useProductPageState();
  const [registerButton] = useState(() => Refs.setRef('bagButton', page));
  const picture = product?.images?.[0];
  // Don't invert the colours while busy: the white activity indicator would be invisible.
  const inversion = useDerivedValue(() => (isBusy ? 0 : flash.get()));
  const ground = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(inversion.get(), [0, 1], [COLORS.WHITE, COLORS.BLACK]),
  }));
  const face = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(inversion.get(), [0, 1], [COLORS.BLACK, COLORS.WHITE]),
  }));
  const text = useAnimatedStyle(() => ({
    color: interpolateColor(inversion.get(), [0, 1], [COLORS.BLACK, COLORS.WHITE]),
  }));
  const faceText = useAnimatedStyle(() => ({
    color: interpolateColor(inversion.get(), [0, 1], [COLORS.WHITE, COLORS.BLACK]),
  }));
  return (
    <Animated.View style={[styles.row, ground]}>
      <AppImage key={picture} source={picture} style={styles.picture} />
      <View style={styles.texts}>
        {[shorten(product?.colorName ?? ''), sku?.size.label ?? '_', formatReceiptPrice(selectedPrice) ?? ''].map(
          (line, index) => (
            <Animated.Text key={index} numberOfLines={1} style={[styles.text, text]}>
              {line}
            </Animated.Text>
          ),
        )}
      </View>
      <Pressable
        ref={registerButton}
        role="button"
        accessibilityLabel={addToBagText}
        aria-busy={isBusy}
        disabled={!selectedSize}
        // Not disabled while busy: in browsers, the button would lose the keyboard focus.
        onPress={isBusy ? undefined : addToBagPressed}
        testID={ADD_TO_BAG_OR_NOTIFY_ME}
        style={dimWhilePressed(styles.button)}
      >
        <Animated.View style={[styles.face, face]}>
          {isBusy ? (
            <ActivityIndicator size="small" color={COLORS.WHITE} />
          ) : (
            <Animated.Text numberOfLines={2} style={[styles.caption, faceText]}>
              {addToBagText}
            </Animated.Text>
          )}
        </Animated.View>
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  banner: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    right: 0,
    minHeight: BANNER_HEIGHT,
    backgroundColor: COLORS.WHITE,
  },
  line: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: COLORS.ALTO_GRAY },
  content: { flexGrow: 1, justifyContent: 'center' },
  selectSize: { ...textStyles.leadStrong, textTransform: 'uppercase', color: COLORS.WHITE },
  row: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', gap: 12, paddingRight: 16 },
  picture: { width: DEVICE_WIDTH * 0.15, alignSelf: 'stretch' },
  texts: { flex: 1, gap: 2 },
  text: { ...textStyles.small },
  button: { width: DEVICE_WIDTH * 0.44 },
  face: { minHeight: 48, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 8 },
  caption: { ...textStyles.label, textAlign: 'center' },
});
