import { NAV } from '@/constants/navigation';
import { createAppStack } from '@/core/shared/stacks/createAppStack';
import { navigationBarHeader, noHeader } from '@/core/shared/stacks/headers';
import { horizontalSlide, verticalAnimation } from '@/core/shared/stacks/transitions';
import { mergedTranslator } from '@/localisation';

import { screenOf } from '../screenOf';
import { MainTabNavigation } from '../tabs/MainTabNavigation';
import { CartStackScreens } from './CartStackScreens';
import { ModalStackScreens } from './ModalStackScreens';
import { SearchStackScreens } from './SearchStackScreens';
import { visualSearchScreens } from './ShoppingStackScreens';
import { StoreLocatorStackScreens } from './StoreLocatorStackScreens';

const { KEYS, MODALS, STACKS, NAVIGATION_BAR } = NAV;
const App = createAppStack();

/**
 * Limits a screen to the height of the window. In a browser, a long list would otherwise make the page higher instead
 * of scrolling.
 */
const fitting = { cardStyle: { flex: 1 } };

const closable = { navigationBarIcons: { right: [NAVIGATION_BAR.CLOSE] } };

export const AppStackNavigation = () => (
  <App.Navigator
    initialRouteName={STACKS.MAIN_TAB_STACK}
    screenOptions={{ ...horizontalSlide, ...navigationBarHeader, gestureEnabled: false }}
  >
    <App.Screen name={STACKS.MAIN_TAB_STACK} component={MainTabNavigation} options={noHeader} />
    <App.Screen name={STACKS.CART_STACK} component={CartStackScreens} options={noHeader} />
    <App.Screen
      name={STACKS.MODALS_STACK}
      component={ModalStackScreens}
      // Some modal screens leave a part of the app visible.
      options={{ ...noHeader, presentation: 'transparentModal' }}
    />
    {/* The search and its results, for the rewards tab. The home and shop tabs open these screens in their own stacks. */}
    <App.Screen name={STACKS.SEARCH_STACK} component={SearchStackScreens} options={noHeader} />
    <App.Group screenOptions={fitting}>{visualSearchScreens(App)}</App.Group>
    <App.Screen name={KEYS.PRODUCT_PDP} getComponent={screenOf(KEYS.PRODUCT_PDP)} options={noHeader} />
    <App.Screen
      name={STACKS.STORE_LOCATOR_STACK}
      component={StoreLocatorStackScreens}
      initialParams={{ ...closable, navigationBarCenter: mergedTranslator.t('storeLocator.findAStore') }}
    />
    <App.Screen
      name={KEYS.ORDER_HISTORY}
      getComponent={screenOf(KEYS.ORDER_HISTORY)}
      initialParams={closable}
      options={fitting}
    />
    <App.Screen
      name={MODALS.PICKER_OPTIONS_SCREEN}
      getComponent={screenOf(MODALS.PICKER_OPTIONS_SCREEN)}
      options={{ ...noHeader, ...verticalAnimation, presentation: 'transparentModal' }}
    />
  </App.Navigator>
);
