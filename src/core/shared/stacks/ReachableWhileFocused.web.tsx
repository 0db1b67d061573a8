import { useIsFocused } from '@react-navigation/native';
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';

import { useFocusReturn } from '@/core/components/inputs/useFocusReturn';

// React Native's types don't include `inert`.
const unreachable = { inert: true } as object;

/**
 * For screens that are visible behind a sheet. The navigation library hides such screens from screen readers, but the
 * Tab key could still reach their buttons. This component prevents that.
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
