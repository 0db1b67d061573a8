import { COLORS } from '@/constants/colors';
import { NAV, TAB } from '@/constants/navigation';
import { createAppStack } from '@/core/shared/stacks/createAppStack';
import { navigationBarHeader, noHeader, plainBar } from '@/core/shared/stacks/headers';
import { animated } from '@/core/shared/stacks/transitions';

import { screenOf } from '../screenOf';

const { KEYS, MODALS, NAVIGATION_BAR } = NAV;
const Search = createAppStack();

export const SearchStackScreens = () => (
  <Search.Navigator
    initialRouteName={KEYS.SEARCH}
    screenOptions={{
      ...animated,
      ...navigationBarHeader,
      cardStyle: { flex: 1, backgroundColor: COLORS.WHITE },
    }}
  >
    <Search.Screen
      name={KEYS.SEARCH}
      getComponent={screenOf(KEYS.SEARCH)}
      initialParams={{ tab: TAB.HOME }}
      options={noHeader}
    />
    <Search.Screen
      name={MODALS.SYTE_GALLERY_MODAL}
      getComponent={screenOf(MODALS.SYTE_GALLERY_MODAL)}
      initialParams={{
        navigationBarIcons: { right: [NAVIGATION_BAR.CLOSE] },
        navigationBarStyles: plainBar(),
      }}
    />
  </Search.Navigator>
);
