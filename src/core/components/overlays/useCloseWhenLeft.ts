import { NavigationContainerRefContext, NavigationContext } from '@react-navigation/native';
import { use, useEffect, useEffectEvent } from 'react';

/**
 * Closes a modal when another screen opens, for example after a tap on a push message. Modals lie above all screens, so
 * an open modal would cover the new screen.
 */
export function useCloseWhenLeft(isOpen: boolean, onClose: () => void): void {
  const screen = use(NavigationContext);
  const container = use(NavigationContainerRefContext);
  const close = useEffectEvent(() => onClose());
  useEffect(() => {
    if (!isOpen) return undefined;
    if (screen) return screen.addListener('blur', () => close());
    // A modal outside the navigators has no screen of its own. Close it when the visible screen changes.
    const currentRouteKey = () => container?.getCurrentRoute()?.key;
    const routeKey = currentRouteKey();
    return container?.addListener('state', () => {
      if (currentRouteKey() !== routeKey) close();
    });
  }, [container, isOpen, screen]);
}
