import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { AlertIcon } from '@/core/components/feedback/AlertIcon';
import { useSpoken } from '@/core/components/text/SpokenText';
import { textStyles } from '@/core/components/text/textStyles';

/** What is wrong with a form or a box, or why the last attempt to send it failed. */
export function FormError({ text, style }: { text?: string | null; style?: StyleProp<ViewStyle> }) {
  useSpoken(text);
  if (!text) return null;
  return (
    <View style={[styles.row, style]} role="alert" aria-live="polite">
      <AlertIcon />
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', marginTop: 12 },
  text: { ...textStyles.small, flex: 1, color: COLORS.RED_ERROR },
});
