import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { textStyles } from '@/core/components/text/textStyles';
import { countryTranslator } from '@/localisation';

/** The points that the customer earns with an order. */
export const PointsToEarnAfterPurchase = ({ points }: { points: number }) => (
  <View style={styles.band}>
    <Text style={styles.text}>
      {countryTranslator.t('profile.loyalty.pointsToEarn.textBeforePoints')}
      <Text style={styles.points}>{` ${points} points `}</Text>
      {countryTranslator.t('profile.loyalty.pointsToEarn.textAfterPoints')}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  band: { marginVertical: 8, paddingVertical: 8, paddingHorizontal: 12, backgroundColor: COLORS.LIGHT_BEIGE },
  text: { ...textStyles.body, color: COLORS.BLACK, textAlign: 'center' },
  points: textStyles.strong,
});
