/*
 * Fills a screen that has nothing to list with a picture, a message and up to two ways onward: a
 * button and a link back to the shop. It holds no state; the caller supplies the texts and
 * handlers and chooses which of the two appear.
 */
import { Text, View, type ImageSourcePropType } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH, fontFamilyGlobal, fontFamilyGlobalMedium } from '@/constants/device';
import { QAV_DIMENSIONS } from '@/constants/dimensions';
import { ICONS } from '@/constants/icons';
import { STYLES } from '@/constants/styles';
import { AppImage } from '@/core/components/AppImage/AppImage';
import { BrandStyleSheet } from '@/core/components/BrandStyleSheet/BrandStyleSheet';
import { Button } from '@/core/components/Button/Button';

import { ReturnToShop } from './ReturnToShop';

/**
 * `accessible`, `accessibilityLabel` and `testID` go to the button and not to the screen, so they
 * have no effect when `showButton` is false. Likewise, `onReturnPress` matters only with
 * `showReturn`.
 */
export interface EmptyScreenProps {
  messageText: string;
  buttonText?: string;
  onPress?: () => void;
  showButton?: boolean;
  /** A link back to the shop under the button. */
  showReturn?: boolean;
  onReturnPress?: () => void;
  accessible?: boolean;
  accessibilityLabel?: string;
  testID?: string;
}

export interface EmptyScreenKestrineProps extends EmptyScreenProps {
  icon?: ImageSourcePropType;
}

/**
 * The empty default for `buttonText` lets `toUpperCase` run when the caller leaves the text out;
 * the button then still appears, without a caption, unless `showButton` is false.
 */
export function EmptyScreenKestrine({
  icon = ICONS.SORRY,
  messageText,
  buttonText = '',
  onPress,
  showButton = true,
  showReturn = false,
  onReturnPress,
  accessible,
  accessibilityLabel,
  testID,
}: EmptyScreenKestrineProps) {
  return (
    <View style={styles.screen}>
      <View style={styles.upperArea}>
        <AppImage source={icon} style={styles.picture} contentFit="contain" />
        <Text style={styles.message}>{messageText}</Text>
      </View>
      <View style={styles.lowerArea}>
        {showButton && (
          <Button
            type={STYLES.TEXT_BTN}
            caption={buttonText.toUpperCase()}
            onPress={onPress}
            buttonStyles={styles.button}
            captionStyles={styles.caption}
            accessible={accessible}
            accessibilityLabel={accessibilityLabel}
            testID={testID}
          />
        )}
        {showReturn && <ReturnToShop onPress={onReturnPress} />}
      </View>
    </View>
  );
}

/**
 * The two areas share the height 5 to 2, so 700 points split into 500 and 200. The lower area
 * stays even when it is empty, which keeps the picture and message in place.
 */
const styles = BrandStyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: COLORS.WHITE },
  upperArea: {
    flex: 5,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: DEVICE_WIDTH * 0.1,
  },
  picture: {
    width: DEVICE_WIDTH * 0.9,
    height: DEVICE_HEIGHT * 0.17,
    marginBottom: DEVICE_HEIGHT * 0.09,
  },
  message: {
    color: COLORS.SCORPION_GRAY,
    fontFamily: fontFamilyGlobal,
    fontSize: QAV_DIMENSIONS.fontsize_16,
    textAlign: 'center',
    ios: { lineHeight: DEVICE_WIDTH * 0.06 },
  },
  lowerArea: { flex: 2, alignItems: 'center' },
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    width: QAV_DIMENSIONS.button_width,
    height: QAV_DIMENSIONS.button_height,
    backgroundColor: COLORS.BLACK,
  },
  caption: {
    color: COLORS.WHITE,
    fontFamily: fontFamilyGlobalMedium,
    fontSize: QAV_DIMENSIONS.fontsize_btn,
    letterSpacing: 0.6,
  },
});
