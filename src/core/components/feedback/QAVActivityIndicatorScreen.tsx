import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { QAVActivityIndicator } from '@/core/components/feedback/QAVActivityIndicator';
import { QAV } from '@/runtime/QAV';
import { useAppSelector } from '@/store';

/**
 * Covers the screen while `auth.isLoading` is set, such as during a sign-in, and during requests that are sent with
 * `withActivityIndicator()` or `underActivityIndicator()`.
 */
export function QAVActivityIndicatorScreen() {
  const isSigningIn = useAppSelector((state) => state.auth.isLoading);
  const [isActive, setIsActive] = useState(false);

  useEffect(() => {
    const listener = (hasRequests: boolean): void => setIsActive(hasRequests);
    QAV.addNetworkActivityListener(listener);
    return () => QAV.removeNetworkActivityListener(listener);
  }, []);

  if (!isActive && !isSigningIn) return null;
  return (
    <View style={styles.overlay} testID="network-activity-indicator">
      <QAVActivityIndicator backgroundColor={COLORS.TRANSPARENT} />
    </View>
  );
}

const styles = StyleSheet.create({
  overlay: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(33, 33, 33, 0.8)' },
});
