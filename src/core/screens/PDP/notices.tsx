import { type ReactNode, useEffect, useState } from 'react';
import type { Animated } from 'react-native';

import { renderWhileShown } from '@/core/components/motion/popUp';
import { notificationStyles, TopNotification } from '@/core/components/overlays/TopNotification';

/** How long the notices are shown, in milliseconds. */
export const NOTICE_MS = { added: 2400, other: 3600 } as const;

interface NoticeProps {
  /** 0 while the notice is hidden, 1 while it is shown. */
  value: Animated.Value;
  text: string;
  icon: ReactNode;
  onPress?: () => void;
}

/**
 * A notice at the top of the page. Rendered only while visible. Otherwise, screen readers and the keyboard could reach
 * the hidden notice above the screen's edge.
 */
export function Notice({ value, text, icon, onPress }: NoticeProps) {
  const [isShown, setShown] = useState(false);
  useEffect(() => renderWhileShown(value, setShown), [value]);
  if (!isShown) return null;
  return (
    <TopNotification
      showNotif={value}
      notificationText={text}
      icon={icon}
      onPress={onPress}
      disabled={!onPress}
      blurStyle={notificationStyles.topBarNotification}
      viewStyle={[notificationStyles.notifTextArea, { alignItems: 'center', gap: 6 }]}
      textStyle={notificationStyles.notifyTextNotification}
    />
  );
}
