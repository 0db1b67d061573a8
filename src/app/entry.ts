import './wire';

import { registerRootComponent } from 'expo';
import { LogBox } from 'react-native';
import { enableFreeze, enableScreens } from 'react-native-screens';

import { initializeAppsflyer } from '@/analytics/attributionEvents';
import { keepSplash } from '@/platform/splash';
import { NavigationService } from '@/routing/NavigationService';

import { AppWrappedInCodePush } from './AppWrappedInCodePush';

keepSplash();
enableScreens(true);
enableFreeze(true);
initializeAppsflyer();
NavigationService.deferredNavigationReady();
LogBox.ignoreAllLogs(true);

registerRootComponent(AppWrappedInCodePush);
