import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { COLORS } from '@/constants/colors';
import { MODALS, STACKS } from '@/constants/navigation';
import { Button } from '@/core/components/buttons/Button';
import { textStyles } from '@/core/components/text/textStyles';
import { PlaceSearch } from '@/core/shared/StoreParts/PlaceSearch';
import type { PickupStore } from '@/domain/stores';
import { mergedTranslator } from '@/localisation';
import type { ScreenNavigation } from '@/routing/navigationBarParams';
import { useAppDispatch, useAppSelector } from '@/store';
import {
  fetchStoresAvailabilityBOPIS,
  leaveStoreSearch,
  selectIsSearchingStores,
  setSelectedBopisStore,
  toPickupChoice,
} from '@/store/checkout';
import { showStoreDetailModal } from '@/store/stores/pickupSheets';
import { handleZipCode } from '@/utilities/fieldRules';

import { Store } from './BopisStoresModal';

/** The choice of a pick-up store as a screen, where each press counts at once. The shipping step has a sheet today. */
export function OlderBopisStoresModal({ navigation }: { navigation: Pick<ScreenNavigation, 'goBack' | 'navigate'> }) {
  const dispatch = useAppDispatch();
  const { initialAvailableStores, availableStores, selectedBopisStore } = useAppSelector(({ cart }) => cart.bopis);
  const address = useAppSelector(({ cart }) => cart.shippingAddress);
  const isSearching = useAppSelector(selectIsSearchingStores);
  const text = (
    key: 'myCurrentLocationFieldText' | 'searchInputPlaceholder' | 'availabilitySubText' | 'closeButtonText',
  ) => mergedTranslator.t(`checkout.shipping.selectStoreModal.${key}`);
  const home = handleZipCode(address.zipcode ?? '');
  const here = text('myCurrentLocationFieldText');
  const [place, setPlace] = useState(selectedBopisStore.customerPostalCode || home);

  const search = (where: string) => {
    setPlace(where);
    if (!where || where === home) dispatch(leaveStoreSearch());
    else void dispatch(fetchStoresAvailabilityBOPIS({ place: where === here ? undefined : where }));
  };
  const found = place === home ? initialAvailableStores : availableStores;
  const stores = place && !isSearching ? found : [];
  const choose = (store: PickupStore) => dispatch(setSelectedBopisStore(toPickupChoice(store, address, place)));

  // The nearest store of another place is chosen until the customer presses one.
  const first = selectedBopisStore.customerPostalCode === place ? undefined : stores[0];
  useEffect(() => {
    if (first) dispatch(setSelectedBopisStore(toPickupChoice(first, address, place)));
  }, [address, dispatch, first, place]);

  const showStore = (store: PickupStore) => {
    dispatch(showStoreDetailModal(store));
    navigation.navigate(STACKS.MODALS_STACK, { screen: MODALS.STORE_INFORMATION });
  };
  const title = place === here ? 'myCurrentLocationResultsTitle' : 'searchResultsTitle';
  return (
    <SafeAreaView style={styles.screen}>
      <PlaceSearch
        value={place}
        placeholder={text('searchInputPlaceholder')}
        onChangeText={search}
        onUseLocation={() => search(here)}
        fieldTestID="pickup-stores-place"
        locationTestID="pickup-stores-current-location"
      />
      <ScrollView style={styles.screen} keyboardShouldPersistTaps="handled" automaticallyAdjustKeyboardInsets>
        {stores.length > 0 && (
          <Text style={styles.title} role="heading">
            {mergedTranslator.t(`checkout.shipping.selectStoreModal.${title}`, {
              stores: stores.length,
              postalCode: place,
            })}
          </Text>
        )}
        {stores.map((store) => (
          <Store
            key={store.id}
            store={store}
            note={store.pickUpInStore ? text('availabilitySubText') : undefined}
            isSelected={store.id === selectedBopisStore.storeId}
            onPress={() => choose(store)}
            onPressInfo={() => showStore(store)}
          />
        ))}
      </ScrollView>
      <Button variant="outline" caption={text('closeButtonText').toUpperCase()} onPress={() => navigation.goBack()} />
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  title: { ...textStyles.heading, color: COLORS.BLACK },
});
