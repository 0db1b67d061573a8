import type { StackHeaderProps, StackNavigationOptions } from '@react-navigation/stack';

import { COLORS } from '@/constants/colors';

import { NavigationBar } from '../header/NavigationBar';

export const navigationBarHeader = {
  headerShown: true,
  headerMode: 'screen',
  header: ({ navigation, route }: StackHeaderProps) => <NavigationBar navigation={navigation} route={route} />,
} satisfies StackNavigationOptions;

export const noHeader = { headerShown: false } satisfies StackNavigationOptions;

/** For `navigationBarStyles`: a navigation bar with this background. */
export const plainBar = (backgroundColor: string = COLORS.WHITE) => ({ borderBottomWidth: 0, backgroundColor });
