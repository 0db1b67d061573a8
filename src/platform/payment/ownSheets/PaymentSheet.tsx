import type { ReactNode } from 'react';
import { ActivityIndicator, KeyboardAvoidingView, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Modal } from '../../Modal';
import type { PaymentData, PaymentRequest } from '../paymentTypes';
import { sheetTexts } from './sheetTexts';

export interface SheetProps {
  request: PaymentRequest;
  /** True from the submission of the data until the shop has responded. */
  isBusy: boolean;
  onSubmit: (method: PaymentData['paymentMethod']) => void;
  onClose: () => void;
}

interface PaymentSheetProps extends Pick<SheetProps, 'isBusy' | 'onClose'> {
  title: string;
  locale?: string;
  children: ReactNode;
}

/** The frame of all payment sheets. It can't be closed while a payment is being processed. */
export function PaymentSheet({ title, locale, isBusy, onClose, children }: PaymentSheetProps) {
  const { bottom } = useSafeAreaInsets();
  const close = isBusy ? undefined : onClose;
  return (
    <Modal visible transparent animationType="slide" onRequestClose={close}>
      <KeyboardAvoidingView behavior="padding" style={styles.screen}>
        <View style={styles.sheet} role="dialog" aria-modal aria-label={title} testID="payment-sheet">
          <View style={styles.header}>
            <Text style={styles.title} role="heading">
              {title}
            </Text>
            <Pressable
              onPress={close}
              disabled={isBusy}
              style={styles.close}
              role="button"
              aria-label={sheetTexts(locale).close}
              testID="payment-sheet-close"
            >
              <Text style={styles.cross}>×</Text>
            </Pressable>
          </View>
          <ScrollView
            contentContainerStyle={[styles.content, { paddingBottom: bottom + 28 }]}
            keyboardShouldPersistTaps="handled"
          >
            {children}
          </ScrollView>
        </View>
      </KeyboardAvoidingView>
    </Modal>
  );
}

export function PayButton({ text, isBusy, onPress }: { text: string; isBusy: boolean; onPress: () => void }) {
  return (
    <Pressable
      style={({ pressed }) => [styles.pay, (pressed || isBusy) && styles.dimmed]}
      onPress={onPress}
      disabled={isBusy}
      role="button"
      aria-label={text}
      aria-busy={isBusy}
      testID="payment-sheet-pay"
    >
      {isBusy ? <ActivityIndicator color="#fff" /> : <Text style={styles.payText}>{text}</Text>}
    </Pressable>
  );
}

const FONT = { fontFamily: 'System' };

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  sheet: { maxHeight: '92%', backgroundColor: '#fff', borderTopLeftRadius: 14, borderTopRightRadius: 14 },
  header: { flexDirection: 'row', alignItems: 'center', paddingLeft: 20, paddingRight: 8, paddingTop: 8 },
  title: { ...FONT, flex: 1, fontSize: 20, fontWeight: '600', color: '#00112c' },
  close: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  cross: { ...FONT, fontSize: 28, lineHeight: 30, color: '#5c687c' },
  content: { paddingHorizontal: 20, paddingTop: 8, gap: 14 },
  pay: {
    minHeight: 50,
    marginTop: 6,
    paddingVertical: 12,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: '#00112c',
  },
  dimmed: { opacity: 0.7 },
  payText: { ...FONT, fontSize: 16, fontWeight: '600', color: '#fff' },
});
