import { StyleSheet, View } from 'react-native';

import { SCREEN_NAME } from '@/analytics/screenViews';
import { useScreenViewAnalytics } from '@/core/shared/useScreenViewAnalytics';
import type { StoreCity } from '@/domain/stores';
import { mergedTranslator } from '@/localisation';
import { useAppSelector } from '@/store';
import { selectShownCountry } from '@/store/stores/storeLocator';
import { getStateObject } from '@/utilities/stores';

import { ChangeSelectionHeader } from './ChangeSelectionHeader';
import { PlaceList } from './PlaceList';
import { StoreMap } from './StoreMap';

interface CityListProps {
  onChoose: (city: StoreCity) => void;
  onChangeState: () => void;
}

export function CityList({ onChoose, onChangeState }: CityListProps) {
  useScreenViewAnalytics(SCREEN_NAME.STORE_LOCATOR_CITY);
  const { stores, selectedState } = useAppSelector(({ storeLocator }) => storeLocator);
  const country = useAppSelector(selectShownCountry);
  const change = country === 'CA' ? 'storeLocator.changeProvince' : 'storeLocator.changeState';
  return (
    <View style={styles.screen}>
      <ChangeSelectionHeader caption={mergedTranslator.t(change)} onPress={onChangeState} />
      <StoreMap />
      <View style={styles.list}>
        <PlaceList
          places={getStateObject(stores, country, selectedState)?.cities ?? []}
          labelOf={(name) => name}
          onChoose={onChoose}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 }, list: { flex: 2 } });
