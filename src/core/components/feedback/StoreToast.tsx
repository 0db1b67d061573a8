import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Animated, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { COLORS } from '@/constants/colors';
import { useHeaderEnd } from '@/core/components/layout/screenEdges';
import { useNativeDriver } from '@/core/components/motion/nativeDriver';
import { useSpoken } from '@/core/components/text/SpokenText';
import { textStyles } from '@/core/components/text/textStyles';
import type { ToastRecord } from '@/store/toasts';

import { whenReadable } from './whenReadable';

interface StoreToastProps {
  value: ToastRecord;
  onDismiss: () => void;
  /** Seconds until the toast closes automatically. The time starts when the app is in front. */
  timeout?: number;
}

/** The banner for one toast from the Redux store. A press anywhere on the banner closes the toast. */
export function StoreToast({ value, onDismiss, timeout = 15 }: StoreToastProps) {
  const insets = useSafeAreaInsets();
  const minHeight = useHeaderEnd();
  useSpoken(value.text);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [opacity] = useState(() => new Animated.Value(0));
  const [scale] = useState(() => new Animated.Value(0.8));
  const expire = useEffectEvent(() => onDismiss());

  useEffect(() => {
    let isClosed = false;
    whenReadable(() => {
      if (!isClosed) timer.current = setTimeout(() => expire(), timeout * 1000);
    });
    return () => {
      isClosed = true;
      clearTimeout(timer.current);
    };
  }, [timeout]);

  useEffect(() => {
    Animated.timing(opacity, { toValue: 1, duration: 200, useNativeDriver }).start();
    Animated.spring(scale, { toValue: 1, overshootClamping: true, useNativeDriver }).start();
  }, [opacity, scale]);

  return (
    <Animated.View style={[styles.container, { opacity, transform: [{ scale }] }]} role="alert" aria-live="assertive">
      <TouchableOpacity
        activeOpacity={0.8}
        onPress={() => {
          onDismiss();
          clearTimeout(timer.current);
        }}
        role="button"
        accessibilityLabel={value.text}
        testID="store-toast"
      >
        <View style={[styles.banner, { minHeight, paddingTop: insets.top + 14 }]}>
          <Text style={styles.text}>{value.text}</Text>
          <Text style={styles.close} aria-hidden>
            X
          </Text>
        </View>
      </TouchableOpacity>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  container: { position: 'absolute', top: 0, left: 0, right: 0 },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingBottom: 14,
    paddingLeft: 48,
    borderBottomWidth: 1,
    borderBottomColor: COLORS.WHITE,
    backgroundColor: COLORS.MINE_SHAFT_GRAY,
  },
  text: { ...textStyles.smallStrong, flex: 1, color: COLORS.WHITE, textAlign: 'center' },
  close: { ...textStyles.heading, width: 48, color: COLORS.WHITE, textAlign: 'center' },
});
