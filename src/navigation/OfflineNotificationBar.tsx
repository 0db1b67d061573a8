import { useEffect, useState } from 'react';
import { Animated, StyleSheet, Text } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, isAndroid } from '@/constants/device';
import { useNativeDriver } from '@/core/components/nativeDriver';
import { baseTranslator } from '@/localisation';
import { setStatusBarHidden } from '@/platform/statusBar';
import { useAppSelector } from '@/store';

/** A strip over the top of the window while the device has no connection. */
export function OfflineNotificationBar() {
  const isOffline = useAppSelector((state) => state.network.hasNetworkConnection === false);
  const [isOfflineAtStart] = useState(isOffline);
  useEffect(() => setStatusBarHidden(isOfflineAtStart), [isOfflineAtStart]);
  return isOffline ? <OfflineStrip /> : null;
}

function OfflineStrip() {
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    Animated.timing(opacity, { toValue: 1, duration: 1000, useNativeDriver }).start();
  }, [opacity]);
  return (
    <SafeAreaView edges={['top']} pointerEvents="none" style={styles.area}>
      <Animated.View style={[styles.strip, { opacity }]}>
        <Text role="alert" style={styles.text}>
          {baseTranslator.t('global.toasts.messages.NETWORK_ERROR').toUpperCase()}
        </Text>
      </Animated.View>
    </SafeAreaView>
  );
}

const TOP = DEVICE_HEIGHT >= 812 ? 30 : 12;

const styles = StyleSheet.create({
  area: { position: 'absolute', top: isAndroid() ? 0 : TOP, left: 0, right: 0 },
  strip: { width: '100%', paddingVertical: 5, backgroundColor: COLORS.WHITE },
  text: { fontSize: 11, textAlign: 'center', color: COLORS.BLACK },
});
