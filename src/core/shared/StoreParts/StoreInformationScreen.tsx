import { type NavigationProp, useIsFocused, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT } from '@/constants/device';
import { MODALS } from '@/constants/navigation';
import { Button } from '@/core/components/buttons/Button';
import { Sheet } from '@/core/components/overlays/Sheet';
import { HeadingText } from '@/core/components/text/HeadingText';
import { textStyles } from '@/core/components/text/textStyles';
import { BackArrow } from '@/core/shared/header/icons';
import type { PickupStore, StoreWithStock } from '@/domain/stores';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { useAppDispatch, useAppSelector } from '@/store';
import { hideStoreDetailModal, showBopisModal } from '@/store/stores/pickupSheets';
import { placeLine } from '@/utilities/addressTexts';

import { StoreHours } from './StoreHours';
import { callStore, showDirections } from './storeLinks';

/**
 * The details of a store in a sheet. Used as a route above the product page, and as a part of the shipping step. In the
 * shipping step, closing the sheet reopens the list of stores.
 */
export function StoreInformationScreen() {
  const dispatch = useAppDispatch();
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  const isRoute = useRoute().name === MODALS.STORE_INFORMATION;
  const store = useAppSelector(({ bopis }) => bopis.storeDetail);
  const isLeaving = useRef(false);
  // Two instances can exist: one in the shipping step, and one as a route that a product page opens. A push message can
  // open this product page above the shipping step. Only the focused instance shows the store.
  const isFocused = useIsFocused();

  // This route contains only the sheet. Close the route when the sheet has closed.
  useEffect(() => {
    if (isRoute && !store && isFocused) navigation.goBack();
  }, [isFocused, isRoute, navigation, store]);

  // The route can also be closed from outside, for example when a link opens another screen. Without this reset, the
  // shipping step would then open a sheet with the same store.
  useEffect(() => {
    if (!isRoute) return undefined;
    return () => void dispatch(hideStoreDetailModal());
  }, [dispatch, isRoute]);

  const close = () => {
    isLeaving.current = !isRoute;
    dispatch(hideStoreDetailModal());
  };
  const reopenChooser = () => {
    if (isLeaving.current) dispatch(showBopisModal());
    isLeaving.current = false;
  };
  return (
    <Sheet
      onClose={close}
      onClosed={reopenChooser}
      leading={
        <Button
          variant="bare"
          onPress={close}
          accessibilityLabel={mergedTranslator.t('global.back')}
          buttonStyles={styles.back}
        >
          <BackArrow />
        </Button>
      }
      testID="store-information"
    >
      {store && isFocused && <StoreInformation store={store} />}
    </Sheet>
  );
}

function StoreInformation({ store }: { store: StoreWithStock | PickupStore }) {
  const { bottom } = useSafeAreaInsets();
  const isReadyToday = 'pickUpInStore' in store && store.pickUpInStore;
  const availability = isReadyToday ? 'availabilityTextPickupInStore' : 'availabilityTextShipToStore';
  return (
    <ScrollView style={styles.scroll} contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}>
      <HeadingText style={styles.name}>{store.mallName.toUpperCase()}</HeadingText>
      <View>
        {!!store.address1 && <Text style={styles.text}>{store.address1}</Text>}
        <Text style={styles.text}>{placeLine(store.city, store.state, store.postalCode)}</Text>
      </View>
      {!!store.phoneNumber && (
        <Button
          role="link"
          caption={store.phoneNumber}
          onPress={() => callStore(store.phoneNumber)}
          buttonStyles={styles.link}
          captionStyles={styles.linkText}
        />
      )}
      <Text style={styles.text}>{mergedTranslator.t(`checkout.shipping.selectStoreModal.${availability}`)}</Text>
      <Button
        role="link"
        caption={mergedTranslator.t('PDP.storeLocator.getDirections').toLowerCase()}
        onPress={() => showDirections(store)}
        buttonStyles={styles.link}
        captionStyles={[styles.linkText, styles.directions]}
      />
      <StoreHours hours={store.storeHours} />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  back: { alignItems: 'center', justifyContent: 'center', width: 40, height: 40 },
  scroll: { height: DEVICE_HEIGHT * 0.62 },
  content: { gap: 10, paddingHorizontal: 24 },
  name: { ...textStyles.subheading, color: COLORS.BLACK },
  text: { ...textStyles.body, color: COLORS.BLACK },
  link: { alignSelf: 'flex-start', justifyContent: 'center', minHeight: 32 },
  linkText: { ...textStyles.body, textDecorationLine: 'underline' },
  directions: { letterSpacing: 1.5, textTransform: 'capitalize' },
});
