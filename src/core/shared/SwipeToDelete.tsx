import { type ReactNode, useRef } from 'react';
import type { SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';

import { COLORS } from '@/constants/colors';
import { mergedTranslator } from '@/localisation';
import { showAlert } from '@/platform/dialogs';

import { SwipeableMenu } from './SwipeableMenu';
import { useSwipeHint } from './useSwipeHint';

interface SwipeToDeleteProps {
  children: ReactNode;
  /** Called once the customer has confirmed. */
  onDelete: () => void;
  /** What the customer is asked. */
  title: string;
  message: string;
  /** For the first row of a list: the stored key that remembers that the row has shown how it is swiped. */
  storageKey?: string;
}

/** A row that a swipe to the left lets delete. */
export function SwipeToDelete({ children, onDelete, title, message, storageKey }: SwipeToDeleteProps) {
  const menu = useRef<SwipeableMethods>(null);
  useSwipeHint(menu, storageKey);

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
