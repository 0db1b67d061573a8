import type { NavigationProp } from '@react-navigation/native';
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { RouteParams } from './routeParams';

/** What the parts of a header use of any screen's navigation object and route. */
export type ScreenNavigation = Pick<
  NavigationProp<RouteParams>,
  'navigate' | 'goBack' | 'canGoBack' | 'isFocused' | 'getParent' | 'addListener'
>;
export interface ScreenRoute {
  name: string;
  params?: object;
}

/** Route parameters by which a screen fills its header; it changes the header by changing them. */
export interface NavigationBarParams {
  navigationBarIcons?: { left?: readonly string[] | string; right?: readonly string[] };
  navigationBarCenter?: ReactNode;
  navigationBarStyles?: StyleProp<ViewStyle>;
}
