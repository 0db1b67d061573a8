import { NavigationContainerRefContext, NavigationContext } from '@react-navigation/native';
import { use, useEffect, useEffectEvent } from 'react';

/**
 * For a window over a screen: closes it when another screen opens, as a tapped push message does. Windows lie above
 * all screens, so it would cover the new one.
 */
export function useCloseWhenLeft(isOpen: boolean, onClose: () => void): void {
  const screen = use(NavigationContext);
  const container = use(NavigationContainerRefContext);
  const close = useEffectEvent(() => onClose());
  useEffect(() => {
    if (!isOpen) return undefined;
    if (screen) return screen.addListener('blur', () => close());
    // A window of the whole app lies over whichever screen is in front.
    const inFront = () => container?.getCurrentRoute()?.key;
    const left = inFront();
    return container?.addListener('state', () => {
      if (inFront() !== left) close();
    });
  }, [container, isOpen, screen]);
}
