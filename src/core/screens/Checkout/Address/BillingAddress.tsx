import { StyleSheet, Switch, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { textStyles } from '@/core/components/text/textStyles';
import { countryTranslator } from '@/localisation';
import { toAddressForm } from '@/services/cart/delivery';
import { useAppDispatch, useAppSelector } from '@/store';
import { setBillingSwitch } from '@/store/checkout/addressForm';

import { AddressBlockDetails } from './AddressBlockDetails';

const { t } = countryTranslator;

interface BillingAddressProps {
  /** The customer is choosing where the bill goes. */
  isChoosing: boolean;
  onChoose: () => void;
}

/** Where the bill goes: with the parcel, until the customer has chosen another address. */
export function BillingAddress({ isChoosing, onChoose }: BillingAddressProps) {
  const dispatch = useAppDispatch();
  const isWithParcel = useAppSelector(({ addressFormNew }) => addressFormNew.isBillingSwitchEnabled);
  const address = useAppSelector(({ cartNew }) => cartNew.basket.billing_address);
  const text = t('checkout.addressScreen.billingAddressSwitchText');
  return (
    <View>
      <Text style={styles.title} role="heading">
        {t('checkout.addressScreen.billingAddress')}
      </Text>
      <View style={styles.row}>
        {/* The switch bears it as its name. */}
        <Text aria-hidden style={styles.text}>
          {text}
        </Text>
        <Switch
          value={isWithParcel && !isChoosing}
          onValueChange={(isOn) => {
            if (isOn) dispatch(setBillingSwitch(true));
            else onChoose();
          }}
          trackColor={{ false: COLORS.TOGGLE_OFF, true: COLORS.BLACK }}
          ios_backgroundColor={COLORS.TOGGLE_OFF}
          accessibilityLabel={text}
          testID="billing-switch"
          {...({ activeThumbColor: COLORS.WHITE } as object)}
        />
      </View>
      {!isWithParcel && address && (
        <AddressBlockDetails
          address={toAddressForm(address)}
          changeText={t('checkout.addressScreen.changeBillingAddress')}
          onPressChange={onChoose}
          testID="billing-address"
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  title: { ...textStyles.section, color: COLORS.BLACK },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48 },
  text: { ...textStyles.body, flex: 1, color: COLORS.BLACK },
});
