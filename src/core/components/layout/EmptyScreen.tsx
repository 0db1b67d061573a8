import type { ReactNode } from 'react';
import { type ImageSourcePropType, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { QAV_DIMENSIONS } from '@/constants/dimensions';
import { ICONS } from '@/constants/icons';
import { LEGACY_COLORS } from '@/constants/legacyColors';
import { Button } from '@/core/components/buttons/Button';
import { ReturnToShop } from '@/core/components/buttons/ReturnToShop';
import { AppImage } from '@/core/components/pictures/AppImage';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';

interface EmptyScreenProps {
  messageText: string;
  buttonText?: string;
  onPress?: () => void;
  showButton?: boolean;
  /** Shows a link back to the shop under the button. */
  showReturn?: boolean;
  onReturnPress?: () => void;
  accessible?: boolean;
  accessibilityLabel?: string;
  testID?: string;
}

interface TemplateProps extends EmptyScreenProps {
  /** Shown above the message. */
  children: ReactNode;
  look: { screen?: ViewStyle; message: TextStyle; lowerArea?: ViewStyle; button?: ViewStyle };
}

/** A full-screen message for empty and error states, with a button or link that leads on. */
function Template({
  children,
  look,
  messageText,
  buttonText = '',
  onPress,
  showButton = true,
  showReturn = false,
  onReturnPress,
  accessible,
  accessibilityLabel,
  testID,
}: TemplateProps) {
  return (
    <View style={[styles.screen, look.screen]}>
      <View style={styles.upperArea}>
        {children}
        <Text style={[styles.message, look.message]}>{messageText}</Text>
      </View>
      <View style={[styles.lowerArea, look.lowerArea]}>
        {showButton && (
          <Button
            variant="brand"
            caption={buttonText.toUpperCase()}
            onPress={onPress}
            buttonStyles={[styles.button, look.button]}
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

export const EmptyScreenKestrine = ({
  icon = ICONS.SORRY,
  ...props
}: EmptyScreenProps & { icon?: ImageSourcePropType }) => (
  <Template {...props} look={kestrine}>
    <AppImage source={icon} style={styles.picture} contentFit="contain" />
  </Template>
);

interface EmptyScreenTovrinProps extends EmptyScreenProps {
  /** Shows `oopsText` as a title above the message. */
  showOops?: boolean;
  oopsText?: string;
}

export const EmptyScreenTovrin = ({
  showOops = false,
  oopsText = mergedTranslator.t('global.emptyScreen.oops'),
  ...props
}: EmptyScreenTovrinProps) => (
  <Template {...props} look={tovrin}>
    {showOops && (
      <Text style={styles.oops} role="heading">
        {oopsText}
      </Text>
    )}
  </Template>
);

const styles = StyleSheet.create({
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
  oops: { ...textStyles.subheading, color: COLORS.HOLLYWOOD_CERISE_PINK, textAlign: 'center' },
  message: { ...textStyles.lead, textAlign: 'center' },
  lowerArea: { flex: 2, alignItems: 'center' },
  button: { width: QAV_DIMENSIONS.button_width, minHeight: QAV_DIMENSIONS.button_height, marginVertical: 0 },
});

const kestrine: TemplateProps['look'] = {
  message: { color: COLORS.SCORPION_GRAY },
};

const tovrin: TemplateProps['look'] = {
  screen: { paddingBottom: 30 },
  message: { marginTop: DEVICE_WIDTH * 0.05, color: LEGACY_COLORS.SILVER_CHALICE_GRAY },
  lowerArea: { paddingTop: 20 },
  button: { borderRadius: 50 },
};
