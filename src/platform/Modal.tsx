import { Modal as NativeModal, type ModalProps, StyleSheet, View } from 'react-native';

/** React Native's, which an iPhone's screen reader closes by its gesture to go back, too. */
export const Modal = ({ children, ...props }: ModalProps) => (
  <NativeModal {...props}>
    <View
      style={styles.window}
      // Otherwise it is no view of the phone's own.
      collapsable={false}
      onAccessibilityEscape={props.onRequestClose as (() => void) | undefined}
    >
      {children}
    </View>
  </NativeModal>
);

const styles = StyleSheet.create({ window: { flex: 1 } });
