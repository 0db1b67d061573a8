import { Text } from 'react-native';

import { COLORS } from '@/constants/colors';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';
import { toLocatorDistance } from '@/utilities/stores';

export const DistanceLabel = ({ kilometres }: { kilometres: number }) => (
  <Text style={styles.label}>
    {mergedTranslator.t('storeLocator.milesAway', { distance: toLocatorDistance(kilometres) })}
  </Text>
);

const styles = BrandStyleSheet.create({
  label: {
    ...textStyles.smallStrong,
    overflow: 'hidden',
    paddingVertical: 5,
    paddingHorizontal: 10,
    color: COLORS.WHITE,
    backgroundColor: COLORS.BLACK,
    tovrin: { borderRadius: 13, backgroundColor: COLORS.HOLLYWOOD_CERISE_PINK_2 },
  },
});
