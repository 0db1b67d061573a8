import { registerRootComponent } from 'expo';
import { LogBox } from 'react-native';
import { enableFreeze, enableScreens } from 'react-native-screens';

import './wire';

import { NavigationService } from '@/navigation/NavigationService';
import { keepSplash } from '@/platform/splash';
import { initializeAppsflyer } from '@/utilities/screens';

import { AppWrappedInCodePush } from './AppWrappedInCodePush';

keepSplash();
enableScreens(true);
enableFreeze(true);
initializeAppsflyer();
NavigationService.deferredNavigationReady();
LogBox.ignoreAllLogs(true);

registerRootComponent(AppWrappedInCodePush);
