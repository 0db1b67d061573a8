import {
  type LinkingOptions,
  NavigationContainer,
  type NavigationContainerProps,
  type NavigationContainerRef,
} from '@react-navigation/native';
import { useEffect } from 'react';

import { QAVActivityIndicatorScreen } from '@/core/components/feedback/QAVActivityIndicatorScreen';
import { Toasts } from '@/core/components/feedback/Toasts';
import { MainNotificationProvider } from '@/core/components/overlays/MainNotificationProvider';
import { ConfirmEmailModal } from '@/core/screens/Authentication/ConfirmEmailModal';
import { whiteTheme } from '@/core/shared/stacks/transitions';
import { openLink } from '@/links/deepLinks';
import { isOwnLink, openOwnLink } from '@/links/linking';
import { getLaunchUrl, onOpenedUrl } from '@/platform/links';
import { NavigationService } from '@/routing/NavigationService';
import type { RouteParams } from '@/routing/routeParams';
import { useAppDispatch } from '@/store';

import { OfflineNotificationBar } from './OfflineNotificationBar';
import { AppStackController } from './stacks/AppStackController';

function attach(container: NavigationContainerRef<RouteParams> | null) {
  NavigationService.navigationRef.current = container;
}

function reportReady() {
  NavigationService.isReadyRef.current = true;
  NavigationService.NavigationReady.current?.resolve(true);
}

/** The link that launched the app, and later ones of the app's own scheme. */
function useOpenedLinks() {
  const dispatch = useAppDispatch();
  useEffect(() => {
    const follow = (url: string | null) => (url && isOwnLink(url) ? dispatch(openOwnLink(url)) : openLink(url));
    getLaunchUrl().then(follow, () => undefined);
    return onOpenedUrl(({ url }) => {
      if (isOwnLink(url)) void dispatch(openOwnLink(url));
    });
  }, [dispatch]);
}

interface AppNavigatorProps extends Omit<NavigationContainerProps, 'children'> {
  linking?: LinkingOptions<RouteParams>;
}

/** Navigation container and the overlays above all screens; later siblings are drawn on top. */
export function AppNavigator(props: AppNavigatorProps) {
  useOpenedLinks();
  return (
    <NavigationContainer
      // The app navigates to nested screens by name alone, e.g. from the sign-in to a screen in a tab.
      navigationInChildEnabled
      documentTitle={{ enabled: false }}
      theme={whiteTheme}
      {...props}
      ref={attach}
      onReady={reportReady}
    >
      <MainNotificationProvider>
        <AppStackController />
      </MainNotificationProvider>
      <OfflineNotificationBar />
      <Toasts />
      <ConfirmEmailModal />
      <QAVActivityIndicatorScreen />
    </NavigationContainer>
  );
}
