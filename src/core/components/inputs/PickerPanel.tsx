import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { COLORS } from '@/constants/colors';
import { CaptionButton } from '@/core/components/buttons/CaptionButton';
import { Backdrop } from '@/core/components/overlays/Backdrop';
import { useCloseWhenLeft } from '@/core/components/overlays/useCloseWhenLeft';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';
import { Modal } from '@/platform/Modal';

import { focusWheel } from './browserKeys';
import { Wheels } from './Wheel';

interface PickerWindowProps {
  isVisible: boolean;
  onCancel: () => void;
  /** Must render a `PickerPanel`. Mounted again each time the window opens, which resets the wheels. */
  children: ReactNode;
  testID: string;
}

/** The modal window around a picker with wheels. */
export function PickerWindow({ isVisible, onCancel, children, testID }: PickerWindowProps) {
  useCloseWhenLeft(isVisible, onCancel);
  return (
    <Modal visible={isVisible} transparent animationType="fade" statusBarTranslucent onRequestClose={onCancel}>
      <View style={styles.screen}>
        <Backdrop onPress={onCancel} testID={`${testID}-backdrop`} />
        {isVisible && children}
      </View>
    </Modal>
  );
}

interface PickerPanelProps {
  title?: string;
  onConfirm: () => void;
  onCancel: () => void;
  children: ReactNode;
  testID: string;
  confirmTestID: string;
}

/** The panel at the bottom of the window, with the wheels below a cancel and a confirm button. */
export function PickerPanel({ title, onConfirm, onCancel, children, testID, confirmTestID }: PickerPanelProps) {
  const insets = useSafeAreaInsets();
  return (
    <View
      style={[styles.panel, { paddingBottom: insets.bottom + 16 }]}
      aria-modal
      aria-label={title}
      {...focusWheel}
      testID={testID}
    >
      <View style={styles.header}>
        <CaptionButton
          caption={mergedTranslator.t('forms.cancelButton.caption')}
          onPress={onCancel}
          buttonContainerStyle={styles.headerButton}
          captionStyles={styles.cancel}
          testID={`${testID}-cancel`}
        />
        <Text style={styles.title} numberOfLines={2}>
          {title}
        </Text>
        <CaptionButton
          caption={mergedTranslator.t('profile.personalInfo.done')}
          onPress={onConfirm}
          buttonContainerStyle={styles.headerButton}
          captionStyles={styles.confirm}
          testID={confirmTestID}
        />
      </View>
      <Wheels>{children}</Wheels>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end', backgroundColor: COLORS.HALF_TRANSPARENT },
  panel: { borderTopLeftRadius: 16, borderTopRightRadius: 16, backgroundColor: COLORS.WHITE },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 8,
    paddingHorizontal: 20,
    borderBottomWidth: 1,
    borderBottomColor: COLORS.MERCURY_GRAY,
  },
  headerButton: { minHeight: 52 },
  title: { flex: 1, color: COLORS.BLACK, ...textStyles.bodyStrong, textAlign: 'center' },
  cancel: { color: COLORS.SCORPION_GRAY, ...textStyles.body },
  confirm: { color: COLORS.BLACK, ...textStyles.bodyStrong },
});
