import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { TEST_IDS } from '@/constants/testIds';
import { textStyles } from '@/core/components/text/textStyles';
import { countryTranslator } from '@/localisation';
import { useAppDispatch, useAppSelector } from '@/store';
import { chooseShippingMethod, selectChosenMethod, selectOfferedMethods } from '@/store/cart';

import { ShippingMethodRow } from './ShippingMethodRow';

/** How the order travels. The dock below leads on. */
export function ShippingScreen() {
  const dispatch = useAppDispatch();
  const methods = useAppSelector(selectOfferedMethods);
  const chosen = useAppSelector(selectChosenMethod);
  const title = countryTranslator.t('checkout.shippingScreen.title');
  return (
    <ScrollView contentContainerStyle={styles.content}>
      <Text style={styles.title} role="heading">
        {title}
      </Text>
      <View role="radiogroup" accessibilityLabel={title}>
        {methods.map((method, position) => (
          <ShippingMethodRow
            key={method.id}
            method={method}
            isSelected={method.id === chosen?.id}
            onPress={() => void dispatch(chooseShippingMethod(method.id))}
            testID={`${TEST_IDS.CHECKOUT_SCREEN_SHIPPING.DY_LIST_ITEM_SHIPPING_METHOD}-${position}`}
          />
        ))}
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, paddingTop: 28, paddingBottom: 24 },
  title: { ...textStyles.section, marginBottom: 8, color: COLORS.BLACK },
});
