import type { StackNavigationProp } from '@react-navigation/stack';
import { createContext, type ReactElement, type ReactNode, useContext, useEffect, useState } from 'react';

import { TouchShield } from '@/core/components/overlays/TouchShield';
import type { RouteParams } from '@/routing/routeParams';

/** Longer than any screen takes to close. A shield that stayed would freeze the app. */
const LONGEST_CLOSING = 1000;

const ClosingContext = createContext<(isClosing: boolean) => void>(() => undefined);

/**
 * Lies over a whole stack while one of its screens closes. A second quick tap would reach what comes
 * to light below: the bag button under a ×, the next screen's way back.
 */
export function ClosingShield({ children }: { children: ReactNode }) {
  const [isClosing, setIsClosing] = useState(false);
  useEffect(() => {
    if (!isClosing) return undefined;
    const timer = setTimeout(() => setIsClosing(false), LONGEST_CLOSING);
    return () => clearTimeout(timer);
  }, [isClosing]);
  return (
    <ClosingContext value={setIsClosing}>
      {children}
      {isClosing && <TouchShield />}
    </ClosingContext>
  );
}

interface ShieldedScreenProps {
  navigation: Pick<StackNavigationProp<RouteParams>, 'addListener'>;
  children: ReactElement;
}

/** Tells the shield of its stack when the screen starts to close, and when it is gone. */
export function ShieldedScreen({ navigation, children }: ShieldedScreenProps) {
  const setIsClosing = useContext(ClosingContext);
  useEffect(() => {
    let isClosing = false;
    const stop = navigation.addListener('transitionStart', ({ data }) => {
      if (data.closing !== isClosing) setIsClosing(data.closing);
      isClosing = data.closing;
    });
    return () => {
      stop();
      if (isClosing) setIsClosing(false);
    };
  }, [navigation, setIsClosing]);
  return children;
}
