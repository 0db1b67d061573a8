import { StyleSheet, Text, TextInput } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { Barcode } from '@/core/components/pictures/Barcode';
import { textStyles, typedText } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';

interface PromoCodeProps {
  code: string;
  /** Set this only for codes that aren't case-sensitive. */
  isInCapitals?: boolean;
}

/** The code of a reward, as text to copy into the bag and as a barcode to scan at a till. */
export function PromoCode({ code, isInCapitals }: PromoCodeProps) {
  const label = mergedTranslator.t('profile.loyalty.promoText');
  return (
    <>
      <Text aria-hidden style={styles.label}>
        {label}
      </Text>
      {/* An input field, because pressing it selects the whole code for copying. Typing doesn't change the code. */}
      <TextInput
        value={code}
        selectTextOnFocus
        showSoftInputOnFocus={false}
        inputMode="none"
        autoCorrect={false}
        accessibilityLabel={label}
        style={[styles.code, isInCapitals && styles.capitals]}
        testID="reward-code"
      />
      <Text style={styles.label}>{mergedTranslator.t('profile.loyalty.scanCode')}</Text>
      <Barcode value={code} width={DEVICE_WIDTH * 0.8} height={110} />
    </>
  );
}

const styles = StyleSheet.create({
  label: { ...textStyles.small, color: COLORS.BRAND_PRIMARY_BLACK },
  code: {
    ...typedText,
    width: DEVICE_WIDTH * 0.6,
    minHeight: 44,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: COLORS.DEVILS_GREY,
    color: COLORS.BRAND_PRIMARY_BLACK,
    textAlign: 'center',
  },
  capitals: { textTransform: 'uppercase' },
});
