import { StyleSheet } from 'react-native';

import { DEVICE_WIDTH } from '@/constants/device';
import { KEYS, TABS } from '@/constants/navigation';
import { Button } from '@/core/components/buttons/Button';
import { countryTranslator } from '@/localisation';
import { NavigationService } from '@/routing/NavigationService';

/** Leads from an empty list to the shop, on pages without the tab bar. */
export const ShopButton = () => (
  <Button
    variant="outline"
    caption={countryTranslator.t('checkout.successScreen.shopBtn').toUpperCase()}
    onPress={() => NavigationService.navigate(TABS.SHOP, { screen: KEYS.SHOP_CATEGORIES })}
    buttonStyles={styles.button}
    testID="button-shop"
  />
);

const styles = StyleSheet.create({ button: { width: DEVICE_WIDTH * 0.5 } });
