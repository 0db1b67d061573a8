import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { toggleState } from '@/core/components/inputs/browserKeys';
import { Backdrop } from '@/core/components/overlays/Backdrop';
import { textStyles } from '@/core/components/text/textStyles';
import { type ActionSheetDialog, type AlertDialog, type Dialog, subscribeDialogs } from '@/platform/dialogs';

import { DialogLayer } from './DialogLayer';

/** Draws the alerts and action sheets of the app, on phones and in the browser. */
export function DialogHost() {
  const [dialog, setDialog] = useState<Dialog | null>(null);
  useEffect(() => subscribeDialogs(setDialog), []);

  if (!dialog) return null;
  const cancelIndex = indexOfCancel(dialog);
  const cancel = (): void => {
    if (cancelIndex >= 0) dialog.press(cancelIndex);
  };
  return (
    <DialogLayer key={dialog.id} onRequestClose={cancel}>
      {dialog.kind === 'alert' ? (
        <View style={[styles.screen, styles.centred]}>
          <Alert dialog={dialog} />
        </View>
      ) : (
        <View style={styles.screen}>
          <Backdrop onPress={cancel} testID="action-sheet-backdrop" />
          <ActionSheet dialog={dialog} />
        </View>
      )}
    </DialogLayer>
  );
}

/** Index of the button that the back key triggers: the cancel button, or an alert's only button. Otherwise -1. */
function indexOfCancel(dialog: Dialog): number {
  if (dialog.kind === 'actionSheet') return dialog.cancelIndex ?? -1;
  if (dialog.buttons.length === 1) return 0;
  return dialog.buttons.findIndex(({ style }) => style === 'cancel');
}

function Alert({ dialog }: { dialog: AlertDialog }) {
  const isRow = dialog.buttons.length === 2 && dialog.buttons.every(({ text }) => text.length <= 14);
  return (
    <View style={styles.card} role="alertdialog" aria-modal accessibilityLabel={dialog.title} testID="alert">
      <View style={styles.texts}>
        <Text style={styles.title} role="heading">
          {dialog.title}
        </Text>
        {dialog.message ? <Text style={styles.message}>{dialog.message}</Text> : null}
      </View>
      <View style={isRow && styles.buttonRow}>
        {dialog.buttons.map(({ text, style }, index) => (
          <Pressable
            key={index}
            style={({ pressed }) => [
              styles.button,
              isRow && styles.buttonInRow,
              isRow && index > 0 && styles.ruleAtLeft,
              pressed && styles.pressed,
            ]}
            onPress={() => dialog.press(index)}
            role="button"
            accessibilityLabel={text}
            testID={`alert-button-${index}`}
          >
            <Text
              style={[
                styles.buttonText,
                style === 'cancel' && styles.quietText,
                style === 'destructive' && styles.destructiveText,
              ]}
            >
              {text}
            </Text>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

function ActionSheet({ dialog }: { dialog: ActionSheetDialog }) {
  const insets = useSafeAreaInsets();
  const { title, options, chosenIndex, cancelIndex } = dialog;

  const option = (index: number) => (
    <Pressable
      key={index}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      onPress={() => dialog.press(index)}
      role="button"
      accessibilityLabel={options[index]}
      testID={`action-sheet-option-${index}`}
      {...(index === chosenIndex && toggleState(true))}
    >
      <Text style={[styles.buttonText, chosenIndex != null && index !== chosenIndex && styles.quietText]}>
        {options[index]}
      </Text>
    </Pressable>
  );

  return (
    <View
      style={[styles.sheet, { paddingBottom: insets.bottom + 10 }]}
      role="dialog"
      aria-modal
      accessibilityLabel={title}
      testID="action-sheet"
    >
      <View style={styles.group}>
        {title ? <Text style={styles.sheetTitle}>{title}</Text> : null}
        {options.map((_, index) => index !== cancelIndex && option(index))}
      </View>
      {cancelIndex != null && options[cancelIndex] != null && <View style={styles.group}>{option(cancelIndex)}</View>}
    </View>
  );
}

const RULE = { borderColor: COLORS.MERCURY_GRAY } as const;

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end', backgroundColor: COLORS.HALF_TRANSPARENT },
  centred: { alignItems: 'center', justifyContent: 'center' },
  card: {
    width: Math.min(DEVICE_WIDTH * 0.78, 340),
    borderRadius: 6,
    overflow: 'hidden',
    backgroundColor: COLORS.WHITE,
  },
  texts: { paddingHorizontal: 24, paddingTop: 26, paddingBottom: 22, gap: 10 },
  title: { ...textStyles.leadStrong, color: COLORS.BLACK, textAlign: 'center' },
  message: { ...textStyles.body, color: COLORS.SCORPION_GRAY, textAlign: 'center' },
  buttonRow: { flexDirection: 'row' },
  button: {
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderTopWidth: 1,
    ...RULE,
  },
  buttonInRow: { flex: 1 },
  ruleAtLeft: { borderLeftWidth: 1 },
  pressed: { backgroundColor: COLORS.CONCRETE },
  buttonText: { ...textStyles.leadStrong, color: COLORS.BLACK, textAlign: 'center' },
  quietText: { ...textStyles.lead, color: COLORS.SCORPION_GRAY },
  destructiveText: { color: COLORS.LIPSTICK_RED },
  sheet: { paddingHorizontal: 10, gap: 8 },
  // The negative margin offsets the height of the first option's top border.
  group: { borderRadius: 10, overflow: 'hidden', backgroundColor: COLORS.WHITE, marginTop: -1 },
  sheetTitle: { ...textStyles.small, padding: 16, color: COLORS.SCORPION_GRAY, textAlign: 'center' },
});
