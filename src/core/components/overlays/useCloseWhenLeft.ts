import { NavigationContext } from '@react-navigation/native';
import { use, useEffect, useEffectEvent } from 'react';

/**
 * For a window over a screen: closes it when another screen opens, as a tapped push message does. Windows lie above
 * all screens, so it would cover the new one.
 */
export function useCloseWhenLeft(isOpen: boolean, onClose: () => void): void {
  const navigation = use(NavigationContext);
  const close = useEffectEvent(() => onClose());
  useEffect(() => (isOpen ? navigation?.addListener('blur', () => close()) : undefined), [isOpen, navigation]);
}
