import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { FittingText } from '@/core/components/text/FittingText';
import { textStyles } from '@/core/components/text/textStyles';

interface ActionButtonProps {
  text: string;
  icon: ReactNode;
  onPress: () => void;
  /** Shows the text in grey, to tell guests that they must sign in first. */
  isPale: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** A shortcut: an icon with its name below. */
export function ActionButton({ text, icon, onPress, isPale, style, testID }: ActionButtonProps) {
  const textStyle = [styles.text, isPale && styles.pale];
  return (
    <Pressable
      style={dimWhilePressed([styles.button, style])}
      onPress={onPress}
      role="button"
      accessibilityLabel={text}
      testID={testID}
    >
      <View style={styles.icon}>{icon}</View>
      {/* A single word can't wrap, so it shrinks instead of overlapping the next shortcut. */}
      {text.includes(' ') ? <Text style={textStyle}>{text}</Text> : <FittingText style={textStyle}>{text}</FittingText>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { flex: 1, alignItems: 'center', gap: 8, paddingVertical: 12, paddingHorizontal: 2 },
  icon: { height: 28, justifyContent: 'center' },
  text: { ...textStyles.smallStrong, color: COLORS.BLACK, textAlign: 'center' },
  pale: { color: COLORS.BOULDER },
});
