import { FlatList, StyleSheet, Text, View } from 'react-native';

import { SCREEN_NAME } from '@/analytics/screenViews';
import { COLORS } from '@/constants/colors';
import { useBottomInset } from '@/core/components/layout/screenEdges';
import { textStyles } from '@/core/components/text/textStyles';
import { useScreenViewAnalytics } from '@/core/shared/useScreenViewAnalytics';
import { mergedTranslator } from '@/localisation';
import { useAppSelector } from '@/store';
import { selectIsNoStoreNear } from '@/store/stores/storeLocator';
import { storeKey } from '@/utilities/stores';

import { ChangeSelectionHeader } from './ChangeSelectionHeader';
import { StoreDetailItem } from './StoreDetailItem';
import { StoreMap } from './StoreMap';

interface StoreDetailProps {
  onChangeCity: () => void;
  onSearchByHand: () => void;
}

/** Shows stores on a map, and their details in a list below. */
export function StoreDetail({ onChangeCity, onSearchByHand }: StoreDetailProps) {
  useScreenViewAnalytics(SCREEN_NAME.STORE_LOCATOR_STORE_LIST);
  const { nearbyStores, position, manualSearchStoreLocator } = useAppSelector(({ storeLocator }) => storeLocator);
  const paddingBottom = useBottomInset();
  const isNoStoreNear = useAppSelector(selectIsNoStoreNear);
  return (
    <View style={styles.screen}>
      {manualSearchStoreLocator ? (
        <ChangeSelectionHeader caption={mergedTranslator.t('storeLocator.changeCity')} onPress={onChangeCity} />
      ) : (
        <ChangeSelectionHeader caption={mergedTranslator.t('storeLocator.searchManually')} onPress={onSearchByHand} />
      )}
      <StoreMap searchesWhenMoved />
      <View style={styles.list}>
        <FlatList
          data={nearbyStores}
          keyExtractor={storeKey}
          contentContainerStyle={{ paddingBottom }}
          renderItem={({ item }) => <StoreDetailItem store={item} position={position} />}
          ListEmptyComponent={
            isNoStoreNear ? (
              <Text style={styles.none}>{mergedTranslator.t('storeLocator.noStoresAvailable')}</Text>
            ) : null
          }
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  list: { flex: 2 },
  none: { ...textStyles.lead, padding: 24, color: COLORS.BLACK, textAlign: 'center' },
});
