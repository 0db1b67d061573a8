import { useEffect, useState } from 'react';
import { Animated, Pressable, StyleSheet, Text } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT } from '@/constants/device';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { useHeaderEnd } from '@/core/components/layout/screenEdges';
import { useNativeDriver } from '@/core/components/motion/nativeDriver';
import { useSpoken } from '@/core/components/text/SpokenText';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';
import { ToastPosition, ToastType } from '@/store/toasts';

import { ToastCloseIcon } from './ToastCloseIcon';
import type { ToastRequest } from './ToastProvider';
import { whenReadable } from './whenReadable';

const USUAL_DURATION = 3000;
/** Critically damped, so that the banner doesn't overshoot. */
const SPRING = { stiffness: 900, damping: 120, mass: 4, useNativeDriver };

function toastColors(type: ToastType | undefined): { background: string; text: string } {
  switch (type) {
    case ToastType.ERROR:
      return { background: COLORS.CELESTIAL_WHITE, text: COLORS.LIPSTICK_RED };
    case ToastType.WARNING:
      return { background: COLORS.MIAMI_SAND, text: COLORS.BURNT_OLD_CEDAR };
    default:
      return { background: COLORS.BLACK, text: COLORS.WHITE };
  }
}

/** The banner for one toast from `useToast`. Springs in from the top or bottom edge. */
export function ViewToast({
  toastId,
  message,
  type,
  position = ToastPosition.TOP,
  showToast = true,
  duration = USUAL_DURATION,
  removeToast,
  onExpire,
}: ToastRequest & { removeToast: (toastId: string) => void; onExpire: () => void }) {
  const insets = useSafeAreaInsets();
  useSpoken(showToast ? message : undefined);
  const isAtTop = position === ToastPosition.TOP;
  const [offset] = useState(() => new Animated.Value(isAtTop ? -100 - insets.top : DEVICE_HEIGHT + insets.bottom));
  const minHeight = useHeaderEnd() - insets.top;
  const colors = toastColors(type);

  useEffect(() => {
    const moveTo = (toValue: number) => Animated.spring(offset, { toValue, ...SPRING }).start();
    if (showToast) moveTo(isAtTop ? insets.top : DEVICE_HEIGHT - insets.bottom - 50);
    else if (isAtTop) moveTo(-100);
  }, [showToast, isAtTop, insets.top, insets.bottom, offset]);

  useEffect(() => {
    // If the customer dismisses the toast earlier, the timer still fires, but finds no toast to remove.
    if (duration !== 0) whenReadable(() => setTimeout(onExpire, duration));
    // Runs once on mount: later prop changes are ignored.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, []);

  return (
    <Animated.View
      style={[
        styles.banner,
        isAtTop && { minHeight },
        { backgroundColor: colors.background, transform: [{ translateY: offset }] },
      ]}
      role="alert"
      aria-live="polite"
      testID={toastId}
    >
      <Text style={[styles.message, { color: colors.text }]}>{message}</Text>
      <Pressable
        style={dimWhilePressed(styles.close)}
        onPress={() => removeToast(toastId)}
        hitSlop={12}
        role="button"
        accessibilityLabel={mergedTranslator.t('search.close')}
        testID="button-close-toast"
      >
        <ToastCloseIcon stroke={colors.text} />
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  banner: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    zIndex: 100,
    minHeight: DEVICE_HEIGHT * 0.06,
    padding: DEVICE_HEIGHT * 0.02,
    flexDirection: 'row',
    alignItems: 'center',
    elevation: 4,
    shadowColor: COLORS.BLACK,
    shadowOffset: { width: 0, height: 2 },
    shadowOpacity: 0.15,
    shadowRadius: 6,
  },
  message: { ...textStyles.body, flex: 1 },
  close: { marginLeft: 16 },
});
