import { StyleSheet, Text } from 'react-native';

import { COLORS } from '@/constants/colors';
import { textStyles } from '@/core/components/text/textStyles';

/** What is wrong with a field, below its box. */
export function FieldMessage({ text, testID }: { text: string; testID?: string }) {
  if (!text) return null;
  return (
    <Text style={styles.message} role="alert" testID={testID}>
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  message: {
    marginTop: 5,
    color: COLORS.RED,
    ...textStyles.smallStrong,
  },
});
