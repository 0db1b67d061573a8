import { createContext, type ReactNode, useContext, useMemo, useState } from 'react';
import { Animated } from 'react-native';

import { popUp } from '@/core/components/motion/popUp';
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

  const notification = useMemo(
    () => ({
      setText,
      // Clear the text, or screen readers would still find it in the hidden notification.
      showNotification: () => popUp(progress, TIME_SHOWN, () => setText('')),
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
