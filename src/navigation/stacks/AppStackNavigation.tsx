import { NAV } from '@/constants/navigation';

import { screenOf } from '../routes';
import { MainTabNavigation } from '../tabs/MainTabNavigation';
import { createAppStack } from './createAppStack';
import { navigationBarHeader, noHeader } from './headers';
import { ModalStackScreens } from './ModalStackScreens';
import { ReachableWhileFocused } from './ReachableWhileFocused';
import { SearchStackScreens } from './SearchStackScreens';
import { horizontalSlide } from './transitions';

const { KEYS, STACKS, NAVIGATION_BAR } = NAV;
const App = createAppStack();

const closable = { navigationBarIcons: { right: [NAVIGATION_BAR.CLOSE] } };

export const AppStackNavigation = () => (
  <App.Navigator
    initialRouteName={STACKS.MAIN_TAB_STACK}
    screenLayout={({ children }) => <ReachableWhileFocused>{children}</ReachableWhileFocused>}
    screenOptions={{ ...horizontalSlide, ...navigationBarHeader, gestureEnabled: false }}
  >
    <App.Screen name={STACKS.MAIN_TAB_STACK} component={MainTabNavigation} options={noHeader} />
    <App.Screen name={STACKS.CART_STACK} getComponent={screenOf(STACKS.CART_STACK)} options={noHeader} />
    <App.Screen
      name={STACKS.MODALS_STACK}
      component={ModalStackScreens}
      // Some modal screens leave a part of the app in sight.
      options={{ ...noHeader, presentation: 'transparentModal' }}
    />
    <App.Screen name={STACKS.SEARCH_STACK} component={SearchStackScreens} options={noHeader} />
    <App.Screen name={KEYS.PRODUCT_PDP} getComponent={screenOf(KEYS.PRODUCT_PDP)} options={noHeader} />
    <App.Screen
      name={STACKS.STORE_LOCATOR_STACK}
      getComponent={screenOf(STACKS.STORE_LOCATOR_STACK)}
      initialParams={closable}
    />
    <App.Screen name={KEYS.ORDER_HISTORY} getComponent={screenOf(KEYS.ORDER_HISTORY)} initialParams={closable} />
  </App.Navigator>
);
