import { type ReactNode, useEffect, useRef } from 'react';
import type { SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';

import { COLORS } from '@/constants/colors';
import { mergedTranslator } from '@/localisation';
import { showAlert } from '@/platform/dialogs';
import { getItem, setItem } from '@/platform/keyValueStore';
import { LogService } from '@/runtime/LogService';

import { SwipeableMenu } from './SwipeableMenu';

interface SwipeToDeleteProps {
  children: ReactNode;
  /** Called once the customer has confirmed. */
  onDelete: () => void;
  /** What the customer is asked. */
  title: string;
  message: string;
  /** For the first row of a list: the stored key that remembers that the row has shown how it is swiped. */
  hintKey?: string;
}

const HINT_STEP_MS = 1000;

/** A row that a swipe to the left lets delete. */
export function SwipeToDelete({ children, onDelete, title, message, hintKey }: SwipeToDeleteProps) {
  const menu = useRef<SwipeableMethods>(null);

  useEffect(() => {
    if (!hintKey) return undefined;
    let isGone = false;
    let step: ReturnType<typeof setTimeout>;
    const open = () => {
      menu.current?.openRight();
      step = setTimeout(close, HINT_STEP_MS);
    };
    const close = () => {
      menu.current?.close();
      void setItem(hintKey, 'true');
    };
    getItem(hintKey).then(
      (wasShown) => {
        if (!wasShown && !isGone) step = setTimeout(open, HINT_STEP_MS);
      },
      (error: unknown) => LogService.log('SwipeToDelete', 'The stored value could not be read', error),
    );
    return () => {
      isGone = true;
      clearTimeout(step);
    };
  }, [hintKey]);

  const ask = () => {
    menu.current?.close();
    showAlert(title, message, [
      { text: mergedTranslator.t('swipeToDelete.cancel'), style: 'cancel' },
      { text: mergedTranslator.t('swipeToDelete.remove'), style: 'destructive', onPress: onDelete },
    ]);
  };

  return (
    <SwipeableMenu
      ref={menu}
      rightMenuOptions={[
        {
          buttonText: mergedTranslator.t('profile.actionButtons.delete').toUpperCase(),
          buttonColor: COLORS.MINE_SHAFT_GRAY,
          onPress: ask,
        },
      ]}
    >
      {children}
    </SwipeableMenu>
  );
}
