import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, fontFamilyGlobal } from '@/constants/device';
import { TEST_IDS } from '@/constants/testIds';
import { AlertIcon } from '@/core/components/AlertIcon/AlertIcon';
import { BrandStyleSheet } from '@/core/components/BrandStyleSheet/BrandStyleSheet';
import { QAVButtonWithIcon } from '@/core/components/QAVButtonWithIcon/QAVButtonWithIcon';
import { responsiveFontSize } from '@/core/components/responsiveFontSize';

/** Why the last attempt failed. */
export function FormError({ text }: { text: string | null }) {
  if (!text) return null;
  return (
    <View style={styles.errorRow} role="alert">
      <AlertIcon />
      <Text style={styles.error}>{text}</Text>
    </View>
  );
}

export function SubmitButton({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <QAVButtonWithIcon
      label={label.toUpperCase()}
      accessibilityLabel={label}
      onPress={onPress}
      containerStyle={brandStyles.button}
      testID={TEST_IDS.AUTH_SCREEN.REGULAR_SIGN_IN_OR_SIGN_UP}
    />
  );
}

const brandStyles = BrandStyleSheet.create({
  button: {
    width: '100%',
    backgroundColor: COLORS.BLACK,
    tovrin: { backgroundColor: COLORS.HOLLYWOOD_CERISE_PINK_2 },
  },
});

const styles = StyleSheet.create({
  errorRow: { flexDirection: 'row', marginTop: 12 },
  error: {
    flex: 1,
    color: COLORS.RED_ERROR,
    fontFamily: fontFamilyGlobal,
    fontSize: responsiveFontSize(12, DEVICE_HEIGHT),
    lineHeight: responsiveFontSize(16, DEVICE_HEIGHT),
  },
});
