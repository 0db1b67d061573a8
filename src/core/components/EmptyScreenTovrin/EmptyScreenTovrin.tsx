import { Text, View } from 'react-native';

import { DEVICE_WIDTH, fontFamilyGlobal, fontFamilyGlobalBold, fontFamilyGlobalMedium } from '@/constants/device';
import { QAV_DIMENSIONS } from '@/constants/dimensions';
import { LEGACY_COLORS } from '@/constants/legacyColors';
import { STYLES } from '@/constants/styles';
import { BrandStyleSheet } from '@/core/components/BrandStyleSheet/BrandStyleSheet';
import { Button } from '@/core/components/Button/Button';
import type { EmptyScreenProps } from '@/core/components/EmptyScreenKestrine/EmptyScreenKestrine';
import { ReturnToShop } from '@/core/components/EmptyScreenKestrine/ReturnToShop';
import { baseTranslator } from '@/localisation';

export interface EmptyScreenTovrinProps extends EmptyScreenProps {
  /** A title above the message. */
  showOops?: boolean;
  oopsText?: string;
}

export function EmptyScreenTovrin({
  showOops = false,
  oopsText = baseTranslator.t('global.emptyScreen.oops'),
  messageText,
  buttonText = '',
  onPress,
  showButton = true,
  showReturn = false,
  onReturnPress,
  accessible,
  accessibilityLabel,
  testID,
}: EmptyScreenTovrinProps) {
  return (
    <View style={styles.screen}>
      <View style={styles.upperArea}>
        {showOops && (
          <Text style={styles.oops} role="heading">
            {oopsText}
          </Text>
        )}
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

const styles = BrandStyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingBottom: 30,
    backgroundColor: LEGACY_COLORS.WHITE,
  },
  upperArea: {
    flex: 5,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: DEVICE_WIDTH * 0.1,
  },
  oops: {
    color: LEGACY_COLORS.HOLLYWOOD_CERISE_PINK,
    fontFamily: fontFamilyGlobalBold,
    fontSize: 18,
    textAlign: 'center',
  },
  message: {
    marginTop: DEVICE_WIDTH * 0.05,
    color: LEGACY_COLORS.SILVER_CHALICE_GRAY,
    fontFamily: fontFamilyGlobal,
    fontSize: QAV_DIMENSIONS.fontsize_16,
    textAlign: 'center',
    ios: { lineHeight: DEVICE_WIDTH * 0.06 },
  },
  lowerArea: { flex: 2, alignItems: 'center', paddingTop: 20 },
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    width: QAV_DIMENSIONS.button_width,
    height: QAV_DIMENSIONS.button_height,
    borderRadius: 50,
    backgroundColor: LEGACY_COLORS.HOLLYWOOD_CERISE_PINK,
  },
  caption: {
    color: LEGACY_COLORS.WHITE,
    fontFamily: fontFamilyGlobalMedium,
    fontSize: QAV_DIMENSIONS.fontsize_btn,
    fontWeight: '600',
  },
});
