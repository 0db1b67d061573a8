import type { NavigationProp } from '@react-navigation/native';
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { RouteParams } from './routeParams';

/** The subset of a screen's navigation object that header components need. */
export type ScreenNavigation = Pick<
  NavigationProp<RouteParams>,
  'navigate' | 'goBack' | 'canGoBack' | 'isFocused' | 'getParent' | 'addListener'
>;
export interface ScreenRoute {
  name: string;
  params?: object;
}

/** Route parameters that define a screen's header. Update them with `setParams` to change the header. */
export interface NavigationBarParams {
  navigationBarIcons?: { left?: readonly string[] | string; right?: readonly string[] };
  navigationBarCenter?: ReactNode;
  navigationBarStyles?: StyleProp<ViewStyle>;
}
