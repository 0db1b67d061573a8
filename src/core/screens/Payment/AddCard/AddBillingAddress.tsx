import type { StackScreenProps } from '@react-navigation/stack';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { KEYS } from '@/constants/navigation';
import { BottomButton } from '@/core/components/buttons/BottomButton';
import { MenuRow } from '@/core/components/buttons/MenuRow';
import { QAVActivityIndicator } from '@/core/components/feedback/QAVActivityIndicator';
import { LayoutScreen } from '@/core/components/layout/LayoutScreen';
import { LoadFailure } from '@/core/shared/LoadFailure';
import { useLoadOnFocus } from '@/core/shared/useLoadOnFocus';
import { useOneAtATime } from '@/core/shared/useOneAtATime';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { useAppDispatch, useAppSelector } from '@/store';
import { resetAddressForm } from '@/store/profile';
import { readAddressBook } from '@/store/profile/addresses';
import { saveCreditCardForm } from '@/store/profile/cardEntry';
import { placeLine } from '@/utilities/addressTexts';

import { CardWithRadioButton } from './CardWithRadioButton';
import { leaveForSavedCards } from './leaveForSavedCards';

/** The second page for adding a card. The customer chooses the billing address and saves the card. */
export function AddBillingAddress({ navigation }: StackScreenProps<RouteParams, 'AddBillingAddress'>) {
  const dispatch = useAppDispatch();
  const { addresses, personalInfo, creditCardForm } = useAppSelector(({ userProfile }) => userProfile);
  const [selectedIndex, setSelectedIndex] = useState(0);
  const { isBusy, run } = useOneAtATime();
  const { reading, load } = useLoadOnFocus(readAddressBook);

  const addAddress = () => {
    // The form may still contain an address from an abandoned edit.
    dispatch(resetAddressForm());
    navigation.navigate(KEYS.ADDRESS_FORM, {
      isBillingAddress: true,
      profileFirstName: personalInfo?.firstName,
      profileLastName: personalInfo?.lastName,
    });
  };

  const save = async () => {
    if (!(await dispatch(saveCreditCardForm()))) return;
    // Close both pages, even if the customer has gone back to the first one. Otherwise the card could be added twice.
    const isEntryOpen = navigation.getState().routes.some(({ name }) => name === KEYS.ADD_PAYMENT_FORM);
    if (isEntryOpen) leaveForSavedCards(navigation);
  };

  const newAddress = (
    <MenuRow
      title={mergedTranslator.t('forms.addresses.addNewAddress')}
      onPress={addAddress}
      testID="add-billing-address"
    />
  );

  return (
    <LayoutScreen>
      <LayoutScreen.Header>{mergedTranslator.t('profile.paymentInfo.selectBillingAddress')}</LayoutScreen.Header>
      {!addresses.length && reading === 'failed' ? (
        <LoadFailure onRetry={() => void load()} style={styles.failure} />
      ) : (
        <LayoutScreen.Body
          loading={!addresses.length && reading === 'open'}
          loader={<QAVActivityIndicator />}
          showEmpty={!addresses.length}
          emptyBodyProps={{ header: mergedTranslator.t('emptyBody.billingAddresses.header') }}
        >
          <ScrollView bounces={false} showsVerticalScrollIndicator={false}>
            <View role="radiogroup" style={styles.list}>
              {addresses.map(({ address_id, firstName, lastName, addressOne, addressTwo, ...place }, index) => (
                <CardWithRadioButton
                  key={address_id}
                  title={`${firstName} ${lastName}`}
                  firstLine={`${addressOne} ${addressTwo}`.trim()}
                  secondLine={placeLine(place.city, place.state, place.zipcode, place.country)}
                  isSelected={index === selectedIndex}
                  onPress={() => setSelectedIndex(index)}
                  testID="billing-address"
                />
              ))}
            </View>
            {newAddress}
          </ScrollView>
        </LayoutScreen.Body>
      )}
      {!addresses.length && newAddress}
      <BottomButton
        buttonText={mergedTranslator.t('profile.paymentInfo.addCardButton')}
        onPressExtra={() => void run(save)}
        isLoading={isBusy}
        disabled={!addresses.length || !creditCardForm}
        style={styles.button}
        testID="save-card"
      />
    </LayoutScreen>
  );
}

const styles = StyleSheet.create({
  failure: { flex: 1 },
  list: { gap: 12, padding: 16 },
  button: { marginTop: 16 },
});
