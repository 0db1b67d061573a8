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
          pressableContainerStyle={styles.third}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: 20,
    paddingVertical: 24,
  },
  third: { maxWidth: '30%' },
  link: { color: COLORS.BOULDER },
});
