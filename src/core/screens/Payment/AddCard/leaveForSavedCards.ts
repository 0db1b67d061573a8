import type { StackNavigationProp } from '@react-navigation/stack';

import { KEYS } from '@/constants/navigation';
import type { RouteParams } from '@/routing/routeParams';

/** Closes both pages of the card entry: the way back from the list of cards must not lead into them. */
export function leaveForSavedCards(navigation: Pick<StackNavigationProp<RouteParams>, 'popTo' | 'navigate'>): void {
  navigation.popTo(KEYS.PROFILE);
  navigation.navigate(KEYS.PAYMENT_INFO);
}
