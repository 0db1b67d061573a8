import { useIsFocused } from '@react-navigation/native';
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';

import { useFocusReturn } from '@/core/components/inputs/useFocusReturn';

// React Native's types don't include this attribute.
const unreachable = { inert: true } as object;

/**
 * For screens visible behind a sheet. The library hides them from screen readers only; this also takes
 * them out of the keyboard's tab order.
 */
export function ReachableWhileFocused({ children }: { children: ReactElement }) {
  const isFocused = useIsFocused();
  const view = useFocusReturn(!isFocused);
  return (
    <View ref={view} style={styles.screen} {...(isFocused ? undefined : unreachable)}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, minHeight: 0 } });
