import type { StackScreenProps } from '@react-navigation/stack';
import { useStore } from 'react-redux';

import { KEYS, STACKS } from '@/constants/navigation';
import type { RouteParams } from '@/routing/routeParams';
import type { RootState } from '@/store';
import { loggedIn } from '@/store/authentication/loginStatus';
import { pageOf, type ProductPageState } from '@/store/PDP';

export type ProductPageProps = StackScreenProps<RouteParams, 'ProductPage'>;
export type ProductPageNavigation = ProductPageProps['navigation'];

/**
 * Returns a function for event handlers. It reads the current product, the choices and the sign-in state from the
 * store.
 */
export function usePageGetter(page: number) {
  const store = useStore<RootState>();
  return () => {
    const state = store.getState();
    const own: ProductPageState | undefined = pageOf(state.PDP, page);
    return { state, own, product: own?.product, isMember: loggedIn(state) };
  };
}

export const openSignIn = (navigation: ProductPageNavigation, params: RouteParams['AuthScreen']) =>
  navigation.navigate(STACKS.LOGIN_STACK, { screen: KEYS.AUTH, params });
