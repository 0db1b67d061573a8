import { COLORS } from '@/constants/colors';
import { NAV } from '@/constants/navigation';
import { createAppStack } from '@/core/shared/stacks/createAppStack';
import { noHeader } from '@/core/shared/stacks/headers';

import { screenOf } from '../screenOf';

const { KEYS } = NAV;
const StoreLocator = createAppStack();

/** The screens of the store finder. They need no header, since the app's stack already shows one. */
export const StoreLocatorStackScreens = () => (
  <StoreLocator.Navigator
    initialRouteName={KEYS.STORE_FINDER}
    screenOptions={{ ...noHeader, gestureEnabled: false, cardStyle: { flex: 1, backgroundColor: COLORS.WHITE } }}
  >
    <StoreLocator.Screen name={KEYS.STORE_FINDER} getComponent={screenOf(KEYS.STORE_FINDER)} />
    <StoreLocator.Screen name={KEYS.NO_STORES_FOUND} getComponent={screenOf(KEYS.NO_STORES_FOUND)} />
  </StoreLocator.Navigator>
);
