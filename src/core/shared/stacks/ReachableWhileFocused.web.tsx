import { useIsFocused } from '@react-navigation/native';
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';

// React Native has no name for it.
const unreachable = { inert: true } as object;

/**
 * A screen in sight behind a sheet. The library hides it from screen readers only: without this the
 * keyboard would first walk through all of it.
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
