/*
 * Gives header icons a shared pressable box with a screen reader name and press feedback, while
 * the caller supplies the picture and the action.
 */
import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';

interface HeaderIconButtonProps {
  /** The name for screen readers. Also the default for `testID`. */
  label: string;
  testID?: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/**
 * The caller's `style` comes after the 40 by 40 box, so it can add to the box or override its
 * values.
 */
export const HeaderIconButton = ({ label, testID = label, onPress, style, children }: HeaderIconButtonProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    testID={testID}
    onPress={onPress}
    style={dimWhilePressed([styles.box, style])}
  >
    {children}
  </Pressable>
);

const styles = StyleSheet.create({
  box: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
});
