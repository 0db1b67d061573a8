import { type ReactNode, useState } from 'react';
import { Modal, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT } from '@/constants/device';
import { CloseButton } from '@/core/components/buttons/CloseButton';
import { textStyles } from '@/core/components/text/textStyles';

/** Slides up over the address step. What it shows may change while it is open. */
export function Sheet({ onClose, children }: { onClose: () => void; children: ReactNode }) {
  // It slides away with what it has shown last.
  const [shown, setShown] = useState(children);
  if (children && children !== shown) setShown(children);
  return (
    <Modal visible={Boolean(children)} transparent animationType="slide" statusBarTranslucent onRequestClose={onClose}>
      <View style={styles.screen}>
        <View style={styles.panel} aria-modal testID="address-sheet">
          <View style={styles.closeRow}>
            <CloseButton onPress={onClose} />
          </View>
          {shown}
        </View>
      </View>
    </Modal>
  );
}

interface SheetPageProps {
  title: string;
  children: ReactNode;
  /** The way on, always in sight. */
  footer: ReactNode;
}

export function SheetPage({ title, children, footer }: SheetPageProps) {
  const { bottom } = useSafeAreaInsets();
  return (
    <>
      <ScrollView
        style={styles.scroll}
        contentContainerStyle={styles.content}
        keyboardShouldPersistTaps="handled"
        automaticallyAdjustKeyboardInsets
      >
        <Text style={styles.title} role="heading">
          {title}
        </Text>
        {children}
      </ScrollView>
      <View style={[styles.footer, { paddingBottom: Math.max(bottom, 12) }]}>{footer}</View>
    </>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end', backgroundColor: COLORS.HALF_TRANSPARENT },
  panel: {
    maxHeight: DEVICE_HEIGHT * 0.94,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: COLORS.WHITE,
  },
  closeRow: { alignItems: 'flex-end', paddingTop: 10, paddingHorizontal: 12 },
  scroll: { flexGrow: 0, flexShrink: 1 },
  content: { paddingHorizontal: 16, paddingBottom: 16 },
  title: { ...textStyles.section, marginBottom: 16, color: COLORS.BLACK },
  footer: { paddingTop: 4, paddingHorizontal: 16 },
});
