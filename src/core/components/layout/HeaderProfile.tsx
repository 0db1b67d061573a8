import type { ReactNode } from 'react';
import { Keyboard, Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH, isiOS } from '@/constants/device';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';

import { useHeaderTop } from './screenEdges';

interface HeaderProfileProps {
  leftIcon?: ReactNode;
  rightIcon?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** A header row. A press outside its icons closes the keyboard. */
export function HeaderProfile({ leftIcon, rightIcon, style }: HeaderProfileProps) {
  const paddingTop = useHeaderTop();
  return (
    <Pressable
      style={dimWhilePressed([styles.row, { paddingTop }, style])}
      onPress={() => Keyboard.dismiss()}
      accessible={false}
      tabIndex={-1}
    >
      {leftIcon}
      {/* Keeps the icon on the right even if the left icon renders nothing, for example while no chat is available. */}
      <View style={styles.right}>{rightIcon}</View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: DEVICE_WIDTH * 0.048,
    paddingBottom: DEVICE_HEIGHT * (isiOS() ? 0.004 : 0.01),
    backgroundColor: COLORS.WHITE,
  },
  right: { marginLeft: 'auto' },
});
