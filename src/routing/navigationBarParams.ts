import type { NavigationProp, ParamListBase, RouteProp } from '@react-navigation/native';
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/**
 * The navigation object of any screen. `getState` is left out: its type depends on the kind of
 * navigator, and none of the header's parts cares.
 */
export type ScreenNavigation = Omit<NavigationProp<ParamListBase>, 'getState'>;
export type ScreenRoute = Pick<RouteProp<ParamListBase>, 'name' | 'params'>;

/** Route parameters by which a screen fills its header; it changes the header by changing them. */
export interface NavigationBarParams {
  navigationBarIcons?: { left?: readonly string[] | string; right?: readonly string[] };
  navigationBarCenter?: ReactNode;
  navigationBarStyles?: StyleProp<ViewStyle>;
}

export const paramsOf = (route: { params?: object } | undefined) => (route?.params ?? {}) as Record<string, unknown>;
