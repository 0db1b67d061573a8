import type { StackScreenProps } from '@react-navigation/stack';
import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';

import { SCREEN_NAME } from '@/analytics/screenViews';
import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { ICONS } from '@/constants/icons';
import { KEYS } from '@/constants/navigation';
import { Button } from '@/core/components/buttons/Button';
import { HeadingText } from '@/core/components/text/HeadingText';
import { textStyles } from '@/core/components/text/textStyles';
import { useScreenViewAnalytics } from '@/core/shared/useScreenViewAnalytics';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { useAppDispatch, useAppSelector } from '@/store';
import { changeState, selectNearestStore, selectShownCountry, showCityOf } from '@/store/stores/storeLocator';

import { ChangeSelectionHeader } from './ChangeSelectionHeader';
import { DistanceLabel } from './DistanceLabel';
import { countryLabel } from './placeNames';
import { setFinderTitle } from './StoreFinder';

/** Shown if no store is near the device. Offers the city of the nearest store, and a search by province and city. */
export function NoStoresFoundScreen({ navigation }: StackScreenProps<RouteParams, 'NoStoresFoundScreen'>) {
  useScreenViewAnalytics(SCREEN_NAME.NO_STORES_FOUND);
  const dispatch = useAppDispatch();
  const nearest = useAppSelector(selectNearestStore);
  const country = useAppSelector(selectShownCountry);

  const showNearest = () => {
    if (!nearest) {
      navigation.getParent()?.goBack();
      return;
    }
    dispatch(showCityOf(nearest));
    setFinderTitle(navigation, nearest.city);
    navigation.navigate(KEYS.STORE_FINDER);
  };
  const searchByHand = () => {
    dispatch(changeState());
    setFinderTitle(navigation, countryLabel(country));
    navigation.navigate(KEYS.STORE_FINDER);
  };

  const otherCity = mergedTranslator.t('storeLocator.searchStoresManually');
  return (
    <View style={styles.screen}>
      <ChangeSelectionHeader caption={otherCity} onPress={searchByHand} />
      <ScrollView contentContainerStyle={styles.content}>
        <Image source={ICONS.STORE_LOCATOR_ICON} resizeMode="contain" style={styles.picture} />
        <HeadingText style={styles.title}>{mergedTranslator.t('storeLocator.sorry')}</HeadingText>
        <Text style={styles.message}>
          {mergedTranslator.t(nearest ? 'storeLocator.nearStoresAvailable' : 'storeLocator.noStoresAvailable')}
          {nearest && <Text style={styles.place}>{`${nearest.city}, ${nearest.state}`}</Text>}
        </Text>
        {nearest && <DistanceLabel kilometres={nearest.distance} />}
        <View style={styles.buttons}>
          <Button
            variant="brand"
            caption={(nearest
              ? mergedTranslator.t('storeLocator.buttonTextWithStores', { city: nearest.city })
              : mergedTranslator.t('storeLocator.buttonTextWithNoStores')
            ).toUpperCase()}
            onPress={showNearest}
          />
          <Button caption={otherCity.toUpperCase()} onPress={searchByHand} buttonStyles={styles.plain} />
        </View>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: COLORS.WHITE },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  picture: { width: DEVICE_WIDTH * 0.35, height: DEVICE_WIDTH * 0.35, opacity: 0.2 },
  title: { ...textStyles.headline, color: COLORS.BLACK },
  message: { ...textStyles.lead, color: COLORS.BLACK, textAlign: 'center' },
  place: { textDecorationLine: 'underline' },
  buttons: { alignItems: 'center', marginTop: 24 },
  plain: { justifyContent: 'center', minHeight: 44 },
});
