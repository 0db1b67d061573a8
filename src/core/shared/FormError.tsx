import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { AlertIcon } from '@/core/components/feedback/AlertIcon';
import { useSpoken } from '@/core/components/text/SpokenText';
import { textStyles } from '@/core/components/text/textStyles';

interface FormErrorProps {
  text?: string | null;
  /** Said at once: it answers what was sent. To what a form itself refuses, the focus leads. */
  isAnswer?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** What is wrong with a form or a box, or why the last attempt to send it failed. */
export function FormError({ text, isAnswer = true, style }: FormErrorProps) {
  useSpoken(isAnswer ? text : '');
  if (!text) return null;
  return (
    <View style={[styles.row, style]} role="alert" aria-live={isAnswer ? 'polite' : undefined}>
      <AlertIcon />
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', marginTop: 12 },
  text: { ...textStyles.small, flex: 1, color: COLORS.RED_ERROR },
});
