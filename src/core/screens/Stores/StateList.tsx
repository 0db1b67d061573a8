import { StyleSheet, View } from 'react-native';

import { SCREEN_NAME } from '@/analytics/screenViews';
import { isTovrin } from '@/config/brand';
import { COUNTRY } from '@/constants/app';
import { QAVActivityIndicator } from '@/core/components/feedback/QAVActivityIndicator';
import { EmptyScreenKestrine, EmptyScreenTovrin } from '@/core/components/layout/EmptyScreen';
import { LoadFailure } from '@/core/shared/LoadFailure';
import { useScreenViewAnalytics } from '@/core/shared/useScreenViewAnalytics';
import type { StoreState } from '@/domain/stores';
import { mergedTranslator } from '@/localisation';
import { useAppSelector } from '@/store';
import { selectAreStoresLoading, selectShownCountry } from '@/store/stores/storeLocator';

import { ChangeSelectionHeader } from './ChangeSelectionHeader';
import { PlaceList } from './PlaceList';
import { stateLabel } from './placeNames';

interface StateListProps {
  onChoose: (state: StoreState) => void;
  onChangeCountry: () => void;
  onRetry: () => void;
}

/** Lists the provinces or states with stores in the selected country. */
export function StateList(props: StateListProps) {
  useScreenViewAnalytics(SCREEN_NAME.STORE_LOCATOR_PROVINCE);
  const hasCountries = useAppSelector(({ storeLocator }) => storeLocator.stores.length > 0);
  return (
    <View style={styles.screen}>
      {hasCountries && (
        <ChangeSelectionHeader
          caption={mergedTranslator.t('storeLocator.changeCountry')}
          onPress={props.onChangeCountry}
        />
      )}
      <States {...props} />
    </View>
  );
}

function States({ onChoose, onChangeCountry, onRetry }: StateListProps) {
  const stores = useAppSelector(({ storeLocator }) => storeLocator.stores);
  const selectedCountry = useAppSelector(selectShownCountry);
  const areStoresLoading = useAppSelector(selectAreStoresLoading);
  if (!stores.length)
    return areStoresLoading ? <QAVActivityIndicator /> : <LoadFailure onRetry={onRetry} style={styles.screen} />;

  const country = stores.find(({ name }) => name === selectedCountry) ?? stores.find(({ name }) => name === COUNTRY);
  if (!country) {
    const message = {
      messageText: mergedTranslator.t('storeLocator.noCountryMessage', { country: selectedCountry }),
      buttonText: mergedTranslator.t('storeLocator.changeCountry'),
      onPress: onChangeCountry,
    };
    return isTovrin() ? <EmptyScreenTovrin {...message} showOops /> : <EmptyScreenKestrine {...message} />;
  }
  return <PlaceList places={country.states} labelOf={(name) => stateLabel(name, country.name)} onChoose={onChoose} />;
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
