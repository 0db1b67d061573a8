import { createContext, type ReactNode, useContext, useMemo, useRef, useState } from 'react';
import { Animated } from 'react-native';

import { useNativeDriver } from '@/core/components/motion/nativeDriver';
import { notificationStyles, TopNotification } from '@/core/components/overlays/TopNotification';

const TIME_SHOWN = 3600;

interface MainNotification {
  setText: (text: string) => void;
  showNotification: () => void;
}

export const MainNotificationContext = createContext<MainNotification>({
  setText: () => {},
  showNotification: () => {},
});

/** The top notification of the app. Call `setText` first, then `showNotification`. */
export const useNotifContext = (): MainNotification => useContext(MainNotificationContext);

export function MainNotificationProvider({ children }: { children?: ReactNode }) {
  const [text, setText] = useState('');
  const [progress] = useState(() => new Animated.Value(0));
  const running = useRef<Animated.CompositeAnimation>(undefined);

  const notification = useMemo(
    () => ({
      setText,
      showNotification: () => {
        // Stop the running animation: its delay would continue and hide the new notification too early.
        running.current?.stop();
        running.current = Animated.sequence([
          Animated.spring(progress, { toValue: 1, useNativeDriver }),
          Animated.delay(TIME_SHOWN),
          Animated.spring(progress, { toValue: 0, useNativeDriver }),
        ]);
        // Clear the text, or screen readers would still find it in the hidden notification.
        running.current.start(({ finished }) => finished && setText(''));
      },
    }),
    [progress],
  );

  return (
    <MainNotificationContext.Provider value={notification}>
      {children}
      <TopNotification
        showNotif={progress}
        disabled
        notificationText={text}
        icon={null}
        blurStyle={notificationStyles.topBarNotification}
        viewStyle={notificationStyles.notifTextArea}
        textStyle={notificationStyles.notifyTextNotification}
      />
    </MainNotificationContext.Provider>
  );
}
