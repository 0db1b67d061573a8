import type { StackScreenProps } from '@react-navigation/stack';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import {
  Keyboard,
  KeyboardAvoidingView,
  ScrollView,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH, isiOS } from '@/constants/device';
import { LEGACY_COLORS } from '@/constants/legacyColors';
import { MODALS, STACKS } from '@/constants/navigation';
import { Button } from '@/core/components/buttons/Button';
import { QAVActivityIndicator } from '@/core/components/feedback/QAVActivityIndicator';
import { SpokenText } from '@/core/components/text/SpokenText';
import { textStyles } from '@/core/components/text/textStyles';
import { LoadFailure } from '@/core/shared/LoadFailure';
import { PlaceSearch } from '@/core/shared/StoreParts/PlaceSearch';
import type { PickupStore } from '@/domain/stores';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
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
import { convertDistanceToKilometersOrMiles } from '@/utilities/stores';

import { Store } from './Store';

const TEXTS = 'checkout.shipping.selectStoreModal';

/** The older page for choosing a pick-up store. The shipping step now uses a sheet. */
export function BopisStoresModal({ navigation }: StackScreenProps<RouteParams, 'BopisStoresModal'>) {
  const dispatch = useAppDispatch();
  const { top } = useSafeAreaInsets();
  const { initialAvailableStores, hasSearchedNearAddress, availableStores, hasSearchFailed, selectedBopisStore } =
    useAppSelector(({ cart }) => cart.bopis);
  const address = useAppSelector(({ cart }) => cart.shippingAddress);
  const isSearching = useAppSelector(selectIsSearchingStores);
  const home = handleZipCode(address.zipcode ?? '');
  const here = mergedTranslator.t(`${TEXTS}.myCurrentLocationFieldText`);
  const [place, setPlace] = useState(selectedBopisStore.customerPostalCode || home);
  // Keep showing the stores near the previous place until the new ones are loaded.
  const [listed, setListed] = useState(place);
  if (!isSearching && listed !== place) setListed(place);

  const search = (where: string) => {
    setPlace(where);
    if (where === here) setListed('');
    // Don't search near the delivery address: the stores there are already loaded.
    if (!where || where === home) dispatch(leaveStoreSearch());
    else void dispatch(fetchStoresAvailabilityBOPIS({ place: where === here ? undefined : where }));
  };
  const stores = !listed ? [] : listed === home ? initialAvailableStores : availableStores;
  const choose = (store: PickupStore) => dispatch(setSelectedBopisStore(toPickupChoice(store, address, listed)));

  // When the page opens, repeat the search that found the selected store, unless its results are already loaded.
  const hasOpened = useRef(false);
  useEffect(() => {
    const isListed = stores.some(({ id }) => id === selectedBopisStore.storeId);
    if (!hasOpened.current && (isSearching || (place !== home && !isListed))) search(place);
    hasOpened.current = true;
  });

  // Select the nearest store once after each search. A store that the customer presses afterwards stays selected.
  const nearest = selectedBopisStore.customerPostalCode === listed ? undefined : stores[0];
  useEffect(() => {
    if (nearest) dispatch(setSelectedBopisStore(toPickupChoice(nearest, address, listed)));
  }, [address, dispatch, listed, nearest]);

  const showStore = (store: PickupStore) => {
    dispatch(showStoreDetailModal(store));
    navigation.navigate(STACKS.MODALS_STACK, { screen: MODALS.STORE_INFORMATION });
  };
  const title = mergedTranslator.t(
    `${TEXTS}.${listed === here ? 'myCurrentLocationResultsTitle' : 'searchResultsTitle'}`,
    { stores: stores.length, postalCode: listed },
  );
  const hasStores = stores.length > 0;
  return (
    <QAVSafeAreaView style={styles.page}>
      {/* Needed on iOS only: Android shrinks the whole window when the keyboard opens. */}
      <KeyboardAvoidingView
        behavior="padding"
        enabled={isiOS()}
        keyboardVerticalOffset={top + TOP_MARGIN}
        style={styles.column}
      >
        <View style={styles.search}>
          <PlaceSearch
            value={place}
            placeholder={mergedTranslator.t(`${TEXTS}.searchInputPlaceholder`)}
            onChangeText={search}
            onUseLocation={() => {
              // Blur the field. The next tap then selects its text, so that typing replaces the text.
              Keyboard.dismiss();
              search(here);
            }}
            frameStyle={isiOS() && styles.shadow}
            fieldTestID="pickup-stores-place"
            locationTestID="pickup-stores-current-location"
          />
        </View>
        <ScrollView
          style={[styles.column, isSearching && hasStores && styles.outdated]}
          contentContainerStyle={styles.list}
          pointerEvents={isSearching ? 'none' : 'auto'}
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
          aria-busy={isSearching}
        >
          {isSearching && !hasStores ? (
            <QAVActivityIndicator />
          ) : hasSearchFailed && listed !== home ? (
            <LoadFailure onRetry={() => search(place)} />
          ) : (
            !!listed &&
            (listed !== home || hasSearchedNearAddress) && (
              <>
                <SpokenText style={styles.title} role="heading">
                  {title}
                </SpokenText>
                <View role="radiogroup" accessibilityLabel={title}>
                  {stores.map((store) => (
                    <Store
                      key={store.id}
                      id={store.id}
                      name={store.mallName}
                      distance={distanceTo(store)}
                      isRadioButtonSelected={store.id === selectedBopisStore.storeId}
                      onPressRadioButton={() => choose(store)}
                      onPressStore={() => showStore(store)}
                      {...availabilityOf(store)}
                    />
                  ))}
                </View>
              </>
            )
          )}
        </ScrollView>
        <CloseButton buttonText={mergedTranslator.t(`${TEXTS}.closeButtonText`)} onPress={() => navigation.goBack()} />
      </KeyboardAvoidingView>
    </QAVSafeAreaView>
  );
}

const distanceTo = ({ distance }: PickupStore) =>
  distance !== undefined
    ? mergedTranslator.t(`${TEXTS}.distance`, { distance: convertDistanceToKilometersOrMiles(distance) })
    : undefined;

const availabilityOf = ({ pickUpInStore }: PickupStore) =>
  pickUpInStore
    ? {
        availabilityText: mergedTranslator.t(`${TEXTS}.availabilityTextPickupInStore`),
        availabilityColor: LEGACY_COLORS.VERSE_GREEN,
        availabilitySubText: mergedTranslator.t(`${TEXTS}.availabilitySubText`),
      }
    : { availabilityText: mergedTranslator.t(`${TEXTS}.availabilityTextShipToStore`) };

interface CloseButtonProps {
  buttonText: string;
  onPress: () => void;
  disabled?: boolean;
  buttonStyle?: StyleProp<ViewStyle>;
  buttonTextStyle?: StyleProp<TextStyle>;
}

const CloseButton = ({ buttonText, onPress, disabled = false, buttonStyle, buttonTextStyle }: CloseButtonProps) => (
  <Button
    variant="outline"
    caption={buttonText.toUpperCase()}
    onPress={onPress}
    disabled={disabled}
    buttonStyles={[styles.close, buttonStyle]}
    captionStyles={[styles.closeText, disabled && styles.disabledText, buttonTextStyle]}
    testID="pickup-stores-close"
  />
);

const QAVSafeAreaView = ({ children, style }: { children: ReactNode; style?: StyleProp<ViewStyle> }) => (
  <SafeAreaView style={styles.column}>
    <View style={[styles.column, style]}>{children}</View>
  </SafeAreaView>
);

const TOP_MARGIN = 30;

const styles = StyleSheet.create({
  page: { marginTop: TOP_MARGIN },
  column: { flex: 1 },
  search: { paddingHorizontal: 16 },
  shadow: {
    shadowColor: COLORS.BLACK,
    shadowOffset: { width: 0, height: 2 },
    shadowOpacity: 0.15,
    shadowRadius: 4,
  },
  list: { paddingHorizontal: 16, paddingBottom: 16 },
  outdated: { opacity: 0.4 },
  title: { ...textStyles.heading, marginVertical: 8, color: COLORS.BLACK },
  close: { width: DEVICE_WIDTH * 0.9 },
  closeText: textStyles.strong,
  disabledText: { color: COLORS.MERCURY },
});
