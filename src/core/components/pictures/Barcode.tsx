import { NavigationContext } from '@react-navigation/native';
import Code128 from 'jsbarcode/bin/barcodes/CODE128/CODE128_AUTO';
import { use, useEffect } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { COLORS } from '@/constants/colors';
import { textStyles } from '@/core/components/text/textStyles';
import { brightenScreen } from '@/platform/screenBrightness';
import { windowSize } from '@/platform/windowSize';

/** Code 128 can't encode accents, which a French promo code may contain. */
const ENCODABLE = /^[\x20-\x7e]+$/;

/** Blank space that a scanner needs on either side of the bars. Measured in modules, the width of the thinnest bar. */
const MARGIN = 10;

interface BarcodeProps {
  /** Also shown as text below the bars. If the value can't be encoded, only the text is shown. */
  value: string;
  /** Width of the white background. The bars may be narrower, since each module is a whole number of pixels wide. */
  width: number;
  /** Height of bars and text together. */
  height: number;
  /** Rotates the barcode by 90 degrees, so that long values get wider bars. `width` is then measured downwards. */
  isTurned?: boolean;
  /** For decorative barcodes that nobody scans: doesn't raise the screen's brightness. */
  isPicture?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A Code 128 barcode on a white background. Raises the screen's brightness while the barcode is visible. */
export function Barcode({ value, width, height, isTurned = false, isPicture = false, style }: BarcodeProps) {
  useBrightScreen(!isPicture);
  const modules = ENCODABLE.test(value) ? new Code128(value, {}).encode().data : '';
  const count = modules.length + 2 * MARGIN;
  // Whole pixels per module: bars that end within a pixel would get grey edges.
  const pixels = Math.max(1, Math.floor((width * windowSize.pixelRatio) / count));
  const bars = Array.from(modules.matchAll(/1+/g), (bar) => {
    const { length } = bar[0];
    return `M${MARGIN + bar.index} 0h${length}v1h-${length}z`;
  });

  const strip = (
    <View style={[styles.ground, { width, height }, isTurned && turned(width, height)]}>
      <View style={styles.bars}>
        <Svg
          width={(count * pixels) / windowSize.pixelRatio}
          height="100%"
          viewBox={`0 0 ${count} 1`}
          preserveAspectRatio="none"
        >
          <Path d={bars.join('')} fill="#000000" />
        </Svg>
      </View>
      <Text style={styles.value}>{value}</Text>
    </View>
  );
  return (
    <View style={[isTurned ? { width: height, height: width } : { width, height }, style]} testID="barcode">
      {strip}
    </View>
  );
}

/** Rotates the barcode around the centre of its outer box, whose width and height are swapped. */
const turned = (width: number, height: number): ViewStyle => ({
  position: 'absolute',
  left: (height - width) / 2,
  top: (width - height) / 2,
  transform: [{ rotate: '90deg' }],
});

function useBrightScreen(isWanted: boolean): void {
  const navigation = use(NavigationContext);
  useEffect(() => {
    if (!isWanted) return undefined;
    let dim: (() => void) | undefined;
    const brighten = () => {
      dim ??= brightenScreen();
    };
    const leave = () => {
      dim?.();
      dim = undefined;
    };
    if (!navigation || navigation.isFocused()) brighten();
    const stopFocus = navigation?.addListener('focus', brighten);
    const stopBlur = navigation?.addListener('blur', leave);
    return () => {
      stopFocus?.();
      stopBlur?.();
      leave();
    };
  }, [isWanted, navigation]);
}

const styles = StyleSheet.create({
  ground: { paddingVertical: 8, backgroundColor: '#FFFFFF' },
  bars: { flex: 1, alignItems: 'center' },
  value: { ...textStyles.body, marginTop: 6, color: COLORS.BLACK, textAlign: 'center' },
});
