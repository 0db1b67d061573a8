import { type ReactNode, useEffect, useState } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { isKestrine } from '@/config/brand';
import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH, isAndroid } from '@/constants/device';
import { CloseButton } from '@/core/components/buttons/CloseButton';
import { useBottomInset } from '@/core/components/layout/screenEdges';
import { useNativeDriver } from '@/core/components/motion/nativeDriver';
import { Backdrop } from '@/core/components/overlays/Backdrop';
import { Modal } from '@/platform/Modal';
import { ignoreSecondTaps } from '@/platform/movement';

import { useCloseWhenLeft } from './useCloseWhenLeft';

const SLIDE_TIME = 300;

interface BottomSheetModalProps {
  isVisible: boolean;
  /**
   * Called when the sheet has slid away, and immediately when another screen opens. The parent must then clear
   * `isVisible`.
   */
  onRequestClose: () => void;
  children?: ReactNode;
  shouldRenderCloseButton?: boolean;
  shouldRenderDrawerHandle?: boolean;
  customContainerStyle?: StyleProp<ViewStyle>;
}

/** A sheet that slides up from the bottom edge. For text fields, use `Sheet`: the keyboard would cover this sheet. */
export function BottomSheetModal({
  isVisible,
  onRequestClose,
  children,
  shouldRenderCloseButton = false,
  shouldRenderDrawerHandle = false,
  customContainerStyle,
}: BottomSheetModalProps) {
  const bottom = useBottomInset();
  const [offset] = useState(() => new Animated.Value(DEVICE_HEIGHT));

  useEffect(() => slideTo(offset, isVisible ? 0 : DEVICE_HEIGHT), [isVisible, offset]);

  useCloseWhenLeft(isVisible, onRequestClose);

  const close = (): void => {
    ignoreSecondTaps();
    slideTo(offset, DEVICE_HEIGHT, onRequestClose);
  };

  return (
    <Modal visible={isVisible} transparent animationType="none" statusBarTranslucent onRequestClose={close}>
      <View style={styles.screen}>
        <Animated.View style={[StyleSheet.absoluteFill, styles.dim, { opacity: dimming(offset) }]} />
        <Backdrop onPress={close} testID="bottom-sheet-backdrop" />
        <Animated.View style={[styles.sheet, customContainerStyle, { transform: [{ translateY: offset }] }]} aria-modal>
          <View style={[styles.content, { paddingBottom: bottom }]}>
            {shouldRenderDrawerHandle && <View style={styles.handle} />}
            {shouldRenderCloseButton && (
              <View style={styles.closeRow}>
                <CloseButton onPress={close} />
              </View>
            )}
            {children}
          </View>
        </Animated.View>
      </View>
    </Modal>
  );
}

function slideTo(offset: Animated.Value, toValue: number, onEnd?: () => void): void {
  Animated.timing(offset, { toValue, duration: SLIDE_TIME, useNativeDriver }).start(
    // Ignore interrupted animations: a newer one may be opening the sheet again.
    ({ finished }) => finished && onEnd?.(),
  );
}

const dimming = (offset: Animated.Value) =>
  offset.interpolate({ inputRange: [0, DEVICE_HEIGHT], outputRange: [1, 0], extrapolate: 'clamp' });

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end' },
  dim: { backgroundColor: isAndroid() ? COLORS.BLACK_TRANSPARENT : COLORS.HALF_TRANSPARENT },
  sheet: {
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    overflow: 'hidden',
    backgroundColor: COLORS.WHITE,
  },
  content: {
    alignItems: 'center',
    justifyContent: 'flex-start',
    minHeight: DEVICE_HEIGHT * 0.25,
    gap: DEVICE_HEIGHT * 0.02,
    paddingHorizontal: DEVICE_WIDTH * 0.06,
    borderRadius: DEVICE_HEIGHT * 0.02,
    backgroundColor: isKestrine() ? COLORS.BEIGE_CREAM_LIGHT : COLORS.WHITE,
  },
  handle: {
    marginTop: DEVICE_HEIGHT * 0.01,
    width: DEVICE_WIDTH * 0.1,
    height: Math.max(DEVICE_HEIGHT * 0.001, 1),
    backgroundColor: COLORS.ALTO_GRAY,
  },
  closeRow: { alignSelf: 'stretch', alignItems: 'flex-end' },
});
