import { useIsFocused } from '@react-navigation/native';
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';

// React Native has no name for it.
const unreachable = { inert: true } as object;

/**
 * For screens visible behind a sheet. The library hides them from screen readers only; this also takes
 * them out of the keyboard's tab order.
 */
export function ReachableWhileFocused({ children }: { children: ReactElement }) {
  const isFocused = useIsFocused();
  return (
    <View style={styles.screen} {...(isFocused ? undefined : unreachable)}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, minHeight: 0 } });
