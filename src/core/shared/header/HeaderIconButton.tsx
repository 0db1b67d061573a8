import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';

interface HeaderIconButtonProps {
  /** Serves as label and as test id. */
  label: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

export const HeaderIconButton = ({ label, onPress, style, children }: HeaderIconButtonProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    testID={label}
    onPress={onPress}
    style={dimWhilePressed([styles.box, style])}
  >
    {children}
  </Pressable>
);

const styles = StyleSheet.create({
  box: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
});
