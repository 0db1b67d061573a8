import { StyleSheet, View } from 'react-native';

import { isTovrin } from '@/config/brand';
import { ACCESSIBILITY_LABELS } from '@/constants/accessibilityLabels';
import { COLORS } from '@/constants/colors';
import { QAVActivityIndicator } from '@/core/components/feedback/QAVActivityIndicator';
import { loadedLater } from '@/core/shared/loadedLater';
import type { MapRegion } from '@/platform/areaMapTypes';
import { useAppDispatch, useAppSelector } from '@/store';
import { searchAround } from '@/store/stores/storeLocator';
import { createInitialRegion, placeOf, storeKey } from '@/utilities/stores';

// The map's library is large: it comes with the first map, not with the app.
const AreaMap = loadedLater(async () => (await import('@/platform/AreaMap')).default);

const AROUND_DEVICE = { latitudeDelta: 0.5, longitudeDelta: 0.5 };

/** The listed stores on a map. When it is moved, the stores around its middle are listed, unless the place was chosen by hand. */
export function StoreMap({ searchesWhenMoved = false }: { searchesWhenMoved?: boolean }) {
  const dispatch = useAppDispatch();
  const stores = useAppSelector(({ storeLocator }) => storeLocator.nearbyStores);
  const moved = useAppSelector(({ storeLocator }) => storeLocator.region);
  const position = useAppSelector(({ storeLocator }) =>
    storeLocator.manualSearchStoreLocator === true ? null : storeLocator.position,
  );

  const markers = stores.flatMap((store) => {
    const place = placeOf(store);
    return place ? [{ key: storeKey(store), ...place, title: store.mall ?? store.address1 ?? store.city }] : [];
  });
  const region: MapRegion | undefined =
    moved ?? createInitialRegion(markers, position) ?? (position ? { ...position, ...AROUND_DEVICE } : undefined);

  return (
    <View style={styles.area} testID={ACCESSIBILITY_LABELS.MAP}>
      {region ? (
        <AreaMap
          region={region}
          markers={markers}
          markerColor={isTovrin() ? COLORS.HOLLYWOOD_CERISE_PINK_2 : COLORS.BLACK}
          onMove={(shown) => searchesWhenMoved && dispatch(searchAround(shown))}
        />
      ) : (
        <QAVActivityIndicator />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ area: { flex: 3, overflow: 'hidden' } });
