import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { textStyles } from '@/core/components/text/textStyles';

interface ActionButtonProps {
  text: string;
  icon: ReactNode;
  onPress: () => void;
  /** Not open to guests. */
  isPale: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** A shortcut: an icon with its name below. */
export const ActionButton = ({ text, icon, onPress, isPale, style, testID }: ActionButtonProps) => (
  <Pressable
    style={dimWhilePressed([styles.button, style])}
    onPress={onPress}
    role="button"
    accessibilityLabel={text}
    testID={testID}
  >
    <View style={styles.icon}>{icon}</View>
    <Text style={[styles.text, isPale && styles.pale]}>{text}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  button: { flex: 1, alignItems: 'center', gap: 8, paddingVertical: 12, paddingHorizontal: 2 },
  icon: { height: 28, justifyContent: 'center' },
  text: { ...textStyles.smallStrong, color: COLORS.BLACK, textAlign: 'center' },
  pale: { color: COLORS.BOULDER },
});
