import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { useActivityIndicator } from '@/core/components/feedback/ActivityIndicatorProvider';

export function GlobalActivityIndicator() {
  const { activityIndicator } = useActivityIndicator();
  if (!activityIndicator) return null;
  return (
    <View style={styles.overlay} role="progressbar" testID="global-activity-indicator">
      <ActivityIndicator size="large" color={COLORS.WHITE} />
    </View>
  );
}

const styles = StyleSheet.create({
  overlay: {
    ...StyleSheet.absoluteFill,
    zIndex: 1000,
    elevation: 1000,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: COLORS.BLACK_SEMI_TRANSPARENT,
  },
});
