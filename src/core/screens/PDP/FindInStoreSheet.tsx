import type { BottomSheetScrollViewMethods } from '@gorhom/bottom-sheet';
import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { Keyboard, StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { MODALS, STACKS } from '@/constants/navigation';
import { TEST_IDS } from '@/constants/testIds';
import { GestureTouchable } from '@/core/components/buttons/GestureTouchable';
import { SkeletonLoader } from '@/core/components/feedback/SkeletonLoader';
import { ChevronRightIcon } from '@/core/components/pictures/icons';
import { SpokenText } from '@/core/components/text/SpokenText';
import { textStyles } from '@/core/components/text/textStyles';
import { PlaceSearch } from '@/core/shared/StoreParts/PlaceSearch';
import type { StoreWithStock } from '@/domain/stores';
import { mergedTranslator } from '@/localisation';
import type { ScreenNavigation } from '@/routing/navigationBarParams';
import { useAppDispatch, useAppSelector } from '@/store';
import { STATUS } from '@/store/status';
import { clearFindInStore, findStores } from '@/store/stores/findInStore';
import { showStoreDetailModal } from '@/store/stores/pickupSheets';
import { nearestFirst } from '@/utilities/stores';

import { SheetContent } from './SheetContent';

interface FindInStoreSheetProps {
  images?: readonly string[];
  /** SKU of the chosen size, or null. */
  sku: string | null;
}

/** Lists the stores that have the chosen size. Content of the page's overlay sheet. */
export function FindInStoreSheet({ images, sku }: FindInStoreSheetProps) {
  const dispatch = useAppDispatch();
  const { stores, ...latest } = useAppSelector(({ findInStore }) => findInStore);
  // Ignore the search of another product page.
  const status = latest.sku === sku ? latest.status : STATUS.DEFAULT;
  const [place, setPlace] = useState('');

  useEffect(() => () => void dispatch(clearFindInStore()), [dispatch]);

  // Scroll to the results. On a small screen, the picture at the top of the sheet leaves no room for them.
  const scroll = useRef<BottomSheetScrollViewMethods>(null);
  const fieldTop = useRef(0);
  useEffect(() => {
    const hasRows = status === STATUS.FETCHING || status === STATUS.SUCCESS;
    if (hasRows) scroll.current?.scrollTo({ y: fieldTop.current, animated: true });
  }, [status]);

  const search = (where?: string) => {
    if (!sku) return;
    Keyboard.dismiss();
    void dispatch(findStores({ sku, place: where }));
  };
  // The listed stores belong to the previous place: remove them when the text changes.
  const changePlace = (text: string) => {
    setPlace(text);
    dispatch(clearFindInStore());
  };
  const searchNearby = () => {
    setPlace('');
    search();
  };
  const title = place
    ? mergedTranslator.t('PDP.storeLocator.searchResults', { stores: stores.length, city: place })
    : mergedTranslator.t('PDP.storeLocator.locationSearchResults', { stores: stores.length });
  const available = nearestFirst(stores.filter(({ stockQty }) => stockQty > 0));
  return (
    <SheetContent images={images} scroll={scroll}>
      <View
        style={styles.content}
        onLayout={({ nativeEvent }) => {
          fieldTop.current = nativeEvent.layout.y;
        }}
      >
        <PlaceSearch
          value={place}
          placeholder={mergedTranslator.t('PDP.storeLocator.searchText')}
          onChangeText={changePlace}
          onSubmit={() => place.trim() && search(place)}
          onUseLocation={searchNearby}
          fieldTestID={TEST_IDS.FIND_IN_STORE_SCREEN.INPUT_POSTAL_CODE}
          locationTestID={TEST_IDS.FIND_IN_STORE_SCREEN.BUTTON_MY_CURRENT_LOCATION}
        />
        {status === STATUS.FETCHING && <StoresLoader />}
        {status === STATUS.SUCCESS && (
          <>
            <SpokenText style={styles.title} role="heading">
              {title}
            </SpokenText>
            {available.map((store) => (
              <StoreRow key={`${store.mallName} ${store.address1} ${store.postalCode}`} store={store} />
            ))}
            {stores.length > 0 && !available.length && (
              <Text style={styles.soldOut}>{mergedTranslator.t('PDP.sizes.soldOut')}</Text>
            )}
          </>
        )}
      </View>
    </SheetContent>
  );
}

function StoreRow({ store }: { store: StoreWithStock }) {
  const dispatch = useAppDispatch();
  const navigation = useNavigation<ScreenNavigation>();
  const openStore = () => {
    dispatch(showStoreDetailModal(store));
    navigation.navigate(STACKS.MODALS_STACK, { screen: MODALS.STORE_INFORMATION });
  };
  return (
    <GestureTouchable
      accessibilityRole="button"
      activeOpacity={0.5}
      onPress={openStore}
      style={styles.row}
      testID="store-with-stock"
    >
      <View style={styles.store}>
        <Text style={styles.name}>{store.mallName}</Text>
        {store.distance !== undefined && (
          <Text style={styles.distance}>
            {mergedTranslator.t('PDP.storeLocator.milesAway', { distance: store.distance })}
          </Text>
        )}
      </View>
      <Text style={styles.stock}>
        {mergedTranslator.t('PDP.storeLocator.stockQuantity', { stockQuantity: store.stockQty })}
      </Text>
      <ChevronRightIcon />
    </GestureTouchable>
  );
}

const StoresLoader = () => (
  <SkeletonLoader>
    <View style={[styles.bar, styles.titleBar]} />
    {[0, 1, 2, 3].map((row) => (
      <View key={row} style={styles.barRow}>
        <View style={styles.store}>
          <View style={[styles.bar, { width: DEVICE_WIDTH * 0.4 }]} />
          <View style={[styles.bar, { width: DEVICE_WIDTH * 0.2 }]} />
        </View>
        <View style={[styles.bar, { width: DEVICE_WIDTH * 0.2 }]} />
      </View>
    ))}
  </SkeletonLoader>
);

const row = { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 60, paddingVertical: 10 } as const;

const styles = StyleSheet.create({
  content: { paddingHorizontal: DEVICE_WIDTH * 0.06 },
  title: { ...textStyles.heading, marginTop: 8, marginBottom: 12, color: COLORS.BLACK },
  soldOut: { ...textStyles.body, color: COLORS.BLACK },
  row: { ...row, borderTopWidth: 1, borderTopColor: COLORS.MERCURY_GRAY },
  store: { flex: 1, gap: 4 },
  name: { ...textStyles.bodyStrong, color: COLORS.BLACK },
  distance: { ...textStyles.small, color: COLORS.BOULDER },
  stock: { ...textStyles.small, color: COLORS.BLACK },
  barRow: row,
  bar: { height: 14, backgroundColor: COLORS.BLACK },
  titleBar: { height: 25, marginTop: 8, marginBottom: 12 },
});
