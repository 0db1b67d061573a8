import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { COLORS } from '@/constants/colors';
import { isAndroid } from '@/constants/device';
import { CloseButton } from '@/core/components/buttons/CloseButton';
import { useCloseWhenLeft } from '@/core/components/overlays/useCloseWhenLeft';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';
import { CardCamera } from '@/platform/CardCamera';
import type { ScannedCard } from '@/platform/cardCameraTypes';
import { Modal } from '@/platform/Modal';

interface CardScannerProps {
  isVisible: boolean;
  onRead: (card: ScannedCard) => void;
  onClose: () => void;
}

/** Reads a payment card with the camera, in a full-screen window. The parent closes the window after `onRead`. */
export function CardScanner({ isVisible, onRead, onClose }: CardScannerProps) {
  useCloseWhenLeft(isVisible, onClose);
  const { top } = useSafeAreaInsets();
  const hint = isAndroid()
    ? mergedTranslator.t('profile.paymentInfo.cardScannerMessageAndroid').toUpperCase()
    : mergedTranslator.t('profile.paymentInfo.cardScannerMessage');

  return (
    <Modal visible={isVisible} animationType="slide" statusBarTranslucent onRequestClose={onClose}>
      <View style={styles.screen}>
        <CardCamera onRead={onRead} />
        <View style={styles.guide} pointerEvents="none" />
        <Text style={styles.hint}>{hint}</Text>
        <View style={[styles.close, { top: top + 12 }]}>
          <CloseButton onPress={onClose} />
        </View>
      </View>
    </Modal>
  );
}

/** Width of a payment card, divided by its height. */
const CARD_SHAPE = 85.6 / 54;

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20, backgroundColor: COLORS.BLACK },
  guide: {
    width: '88%',
    aspectRatio: CARD_SHAPE,
    borderWidth: 3,
    borderRadius: 14,
    borderColor: COLORS.CREDIT_CARD_BORDER,
  },
  hint: { ...textStyles.lead, paddingHorizontal: 24, color: COLORS.WHITE, textAlign: 'center' },
  close: { position: 'absolute', right: 16 },
});
