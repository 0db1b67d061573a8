import { Image, StyleSheet } from 'react-native';

import { SCREEN_NAME } from '@/analytics/screenViews';
import { DEVICE_WIDTH } from '@/constants/device';
import { ICONS } from '@/constants/icons';
import { useScreenViewAnalytics } from '@/core/shared/useScreenViewAnalytics';
import type { StoreCountry } from '@/domain/stores';
import { useAppSelector } from '@/store';

import { PlaceList } from './PlaceList';
import { countryLabel } from './placeNames';

export function CountryList({ onChoose }: { onChoose: (country: StoreCountry) => void }) {
  useScreenViewAnalytics(SCREEN_NAME.STORE_LOCATOR_COUNTRY);
  const countries = useAppSelector(({ storeLocator }) => storeLocator.stores);
  return (
    <PlaceList
      places={countries}
      labelOf={countryLabel}
      onChoose={onChoose}
      header={<Image source={ICONS.BANNER_STORE_FINDER} resizeMode="cover" style={styles.banner} />}
    />
  );
}

const styles = StyleSheet.create({ banner: { width: DEVICE_WIDTH, height: 260 } });
