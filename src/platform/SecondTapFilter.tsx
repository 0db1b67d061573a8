import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { beginTap } from './movement';

/** Around the whole app, its windows included: keeps a second quick tap from what has just come. */
export const SecondTapFilter = ({ children }: { children: ReactNode }) => (
  <View
    style={styles.filter}
    onStartShouldSetResponderCapture={({ nativeEvent: { pageX, pageY } }) => beginTap(pageX, pageY)}
  >
    {children}
  </View>
);

const styles = StyleSheet.create({
  // So that phones make no view of it: while a view has taken a touch, no page in it scrolls.
  filter: { display: 'contents' },
});
