import type { NavigationProp } from '@react-navigation/native';
import type { StackScreenProps } from '@react-navigation/stack';
import { useCallback, useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'react-redux';

import { COLORS } from '@/constants/colors';
import { KEYS } from '@/constants/navigation';
import { mergedTranslator } from '@/localisation';
import { onBackKey } from '@/platform/backKey';
import type { RouteParams } from '@/routing/routeParams';
import { type RootState, useAppDispatch, useAppSelector } from '@/store';
import { selectReloadKey } from '@/store/network';
import {
  changeCity,
  changeCountry,
  changeState,
  fetchStores,
  selectCity,
  selectCountry,
  selectIsNoStoreNear,
  selectShownCountry,
  selectState,
} from '@/store/stores/storeLocator';

import { CityList } from './CityList';
import { CountryList } from './CountryList';
import { countryLabel, stateLabel } from './placeNames';
import { StateList } from './StateList';
import { StoreDetail } from './StoreDetail';

type Props = StackScreenProps<RouteParams, 'StoreFinderScreen'>;

/** Sets the title of the store finder. The header belongs to the stack that contains the finder's screens. */
export function setFinderTitle(navigation: Pick<Props['navigation'], 'getParent'>, title: string): void {
  const stack = navigation.getParent<NavigationProp<RouteParams, 'StoreLocatorStack'>>();
  // Remove the parameter `screen`: it would open the stack's first screen again.
  stack?.setParams({ navigationBarCenter: title, screen: undefined });
}

/** Finds stores around the device, or by country, province and city. */
export function StoreFinder({ navigation }: Props) {
  const dispatch = useAppDispatch();
  const store = useStore<RootState>();
  const reloadKey = useAppSelector(selectReloadKey);
  const { storeLocatorScreen, selectedState, manualSearchStoreLocator } = useAppSelector(
    ({ storeLocator }) => storeLocator,
  );
  const selectedCountry = useAppSelector(selectShownCountry);

  const open = useCallback(async () => {
    await dispatch(fetchStores());
    if (navigation.isFocused() && selectIsNoStoreNear(store.getState())) navigation.navigate(KEYS.NO_STORES_FOUND);
  }, [dispatch, navigation, store]);

  const hasOpened = useRef(false);
  useEffect(() => {
    // If the stores are still missing, load them again when a new session opens or the connection returns.
    if (!hasOpened.current || !store.getState().storeLocator.stores.length) void open();
    hasOpened.current = true;
  }, [reloadKey, open, store]);

  // When the stores near the device replace those of a city, remove the city's name from the title.
  const isAroundDevice = manualSearchStoreLocator === false;
  useEffect(() => {
    if (isAroundDevice) setFinderTitle(navigation, mergedTranslator.t('storeLocator.findAStore'));
  }, [isAroundDevice, navigation]);

  const go = (title: string, step: Parameters<typeof dispatch>[0]) => {
    setFinderTitle(navigation, title);
    dispatch(step);
  };
  const toStates = () => go(countryLabel(selectedCountry), changeState());
  const toCountries = () => go(mergedTranslator.t('storeLocator.findAStore'), changeCountry());
  const toCities = () => (selectedState ? go(stateLabel(selectedState, selectedCountry), changeCity()) : toStates());

  // The back key returns from stores to cities and from cities to provinces. Otherwise it closes the finder.
  const onKey = useEffectEvent(() => {
    if (!navigation.isFocused() || !manualSearchStoreLocator) return false;
    if (storeLocatorScreen === KEYS.STORE_DETAIL) toCities();
    else if (storeLocatorScreen === KEYS.CITY_SELECTOR) toStates();
    else return false;
    return true;
  });
  useEffect(() => onBackKey(() => onKey()), []);

  const lists = {
    [KEYS.COUNTRY_SELECTOR]: () => (
      <CountryList onChoose={(country) => go(countryLabel(country.name), selectCountry(country))} />
    ),
    [KEYS.STATE_SELECTOR]: () => (
      <StateList
        onChoose={(state) => go(stateLabel(state.name, selectedCountry), selectState(state))}
        onChangeCountry={toCountries}
        onRetry={() => void open()}
      />
    ),
    [KEYS.CITY_SELECTOR]: () => (
      <CityList onChoose={(city) => go(city.name, selectCity(city))} onChangeState={toStates} />
    ),
    [KEYS.STORE_DETAIL]: () => <StoreDetail onChangeCity={toCities} onSearchByHand={toStates} />,
  };
  return <View style={styles.screen}>{lists[storeLocatorScreen]()}</View>;
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: COLORS.WHITE } });
