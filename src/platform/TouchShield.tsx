import { StyleSheet, View } from 'react-native';

import { useAreTouchesBlocked } from './movement';

/** While touches are blocked, covers all sibling views and takes their touches. */
export const TouchShield = () => useAreTouchesBlocked() && <View style={styles.shield} />;

const styles = StyleSheet.create({
  // This colour is invisible but needed. Without a colour, phones create no native view for an empty element, and
  // gestures on Android reach the views below.
  shield: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.004)' },
});
