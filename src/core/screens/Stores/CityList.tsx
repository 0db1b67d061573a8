import { StyleSheet, View } from 'react-native';

import { SCREEN_NAME } from '@/analytics/screenViews';
import { useScreenViewAnalytics } from '@/core/shared/useScreenViewAnalytics';
import type { StoreCity } from '@/domain/stores';
import { baseTranslator } from '@/localisation';
import { useAppSelector } from '@/store';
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
  const { stores, selectedCountry, selectedState } = useAppSelector(({ storeLocator }) => storeLocator);
  const change = selectedCountry === 'CA' ? 'storeLocator.changeProvince' : 'storeLocator.changeState';
  return (
    <View style={styles.screen}>
      <ChangeSelectionHeader caption={baseTranslator.t(change)} onPress={onChangeState} />
      <StoreMap />
      <View style={styles.list}>
        <PlaceList
          places={getStateObject(stores, selectedCountry, selectedState)?.cities ?? []}
          labelOf={(name) => name}
          onChoose={onChoose}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 }, list: { flex: 2 } });
