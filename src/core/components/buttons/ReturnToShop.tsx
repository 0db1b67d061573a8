import { Pressable, StyleSheet, Text } from 'react-native';

import { COLORS } from '@/constants/colors';
import { fontFamilyGlobalMedium } from '@/constants/device';
import { QAV_DIMENSIONS } from '@/constants/dimensions';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { baseTranslator } from '@/localisation';

/** The link of empty pages that leads back to the shop. */
export function ReturnToShop({ onPress }: { onPress?: () => void }) {
  return (
    <Pressable style={dimWhilePressed(styles.area)} onPress={onPress} role="link" testID="link-return-to-shop">
      <Text style={styles.text}>{baseTranslator.t('tagScanner.returnHome').toUpperCase()}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  area: { padding: 16, alignItems: 'center' },
  text: {
    color: COLORS.BLACK,
    fontFamily: fontFamilyGlobalMedium,
    fontSize: QAV_DIMENSIONS.fontsize_btn,
    textDecorationLine: 'underline',
  },
});
