import { StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { PressableLinkText } from '@/core/components/text/PressableLinkText';
import { countryTranslator } from '@/localisation';

const POLICIES = ['privacyPolicy', 'shippingPolicy', 'returnPolicy'] as const;

export function Policies() {
  return (
    <View style={styles.row}>
      {POLICIES.map((policy) => (
        <PressableLinkText
          key={policy}
          text={countryTranslator.t(`checkout.paymentInfo.${policy}.text`)}
          url={countryTranslator.t(`checkout.paymentInfo.${policy}.url`)}
          textStyle={styles.link}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    columnGap: 16,
    rowGap: 12,
    paddingHorizontal: 20,
    paddingVertical: 24,
  },
  link: { color: COLORS.BOULDER },
});
