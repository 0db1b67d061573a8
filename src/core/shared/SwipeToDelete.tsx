import { type ReactNode, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable';

import { COLORS } from '@/constants/colors';
import { mergedTranslator } from '@/localisation';
import { showAlert } from '@/platform/dialogs';

import { MoreActionsButton } from './MoreActionsButton';
import { SwipeableMenu } from './SwipeableMenu';
import { useSwipeHint } from './useSwipeHint';

interface SwipeToDeleteProps {
  children: ReactNode;
  /** Called after the customer has confirmed the deletion. */
  onDelete: () => void;
  /** Title of the confirmation dialog. */
  title: string;
  message: string;
  /** Set this on the first row of a list to demonstrate the swipe once. The key stores whether it was demonstrated. */
  storageKey?: string;
}

/** A row with a menu that contains a delete button. A swipe to the left or a press on the three dots opens the menu. */
export function SwipeToDelete({ children, onDelete, title, message, storageKey }: SwipeToDeleteProps) {
  const menu = useRef<SwipeableMethods>(null);
  const { isHint, endHint } = useSwipeHint(menu, storageKey);

  const ask = () => {
    endHint();
    menu.current?.close();
    showAlert(title, message, [
      { text: mergedTranslator.t('swipeToDelete.cancel'), style: 'cancel' },
      { text: mergedTranslator.t('swipeToDelete.remove'), style: 'destructive', onPress: onDelete },
    ]);
  };

  const options = [
    {
      buttonText: mergedTranslator.t('profile.actionButtons.delete').toUpperCase(),
      buttonColor: COLORS.MINE_SHAFT_GRAY,
      onPress: ask,
    },
  ];

  return (
    <SwipeableMenu ref={menu} isHint={isHint} rightMenuOptions={options}>
      <View>
        {children}
        <MoreActionsButton
          options={options}
          onPress={() => {
            endHint();
            menu.current?.openRight();
          }}
          style={styles.dots}
          testID="button-row-actions"
        />
      </View>
    </SwipeableMenu>
  );
}

const styles = StyleSheet.create({ dots: { position: 'absolute', right: 16, bottom: 16, padding: 4 } });
