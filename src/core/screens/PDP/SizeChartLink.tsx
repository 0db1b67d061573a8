import { StyleSheet, Text } from 'react-native';

import { ACCESSIBILITY_LABELS } from '@/constants/accessibilityLabels';
import { COLORS } from '@/constants/colors';
import { GestureTouchable } from '@/core/components/buttons/GestureTouchable';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';

export const SizeChartLink = ({ onPress }: { onPress: () => void }) => (
  <GestureTouchable
    accessibilityRole="button"
    accessibilityLabel={mergedTranslator.t('PDP.sizeGuideText')}
    hitSlop={10}
    onPress={onPress}
    testID={ACCESSIBILITY_LABELS.VIEW_SIZE_CHART}
  >
    <Text style={styles.link}>{mergedTranslator.t('PDP.sizeGuideText')}</Text>
  </GestureTouchable>
);

const styles = StyleSheet.create({
  link: { ...textStyles.small, color: COLORS.BLACK, textDecorationLine: 'underline' },
});
