import type { StackNavigationProp } from '@react-navigation/stack';

import { KEYS } from '@/constants/navigation';
import type { RouteParams } from '@/routing/routeParams';

/** Opens the list of saved cards. First closes both pages for adding a card, so that going back doesn't reopen them. */
export function leaveForSavedCards(navigation: Pick<StackNavigationProp<RouteParams>, 'popTo' | 'navigate'>): void {
  navigation.popTo(KEYS.PROFILE);
  navigation.navigate(KEYS.PAYMENT_INFO);
}
