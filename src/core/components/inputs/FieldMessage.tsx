import { StyleSheet, Text } from 'react-native';

import { COLORS } from '@/constants/colors';
import { textStyles } from '@/core/components/text/textStyles';

interface FieldMessageProps {
  text: string;
  /** What the field asks for. */
  help?: string;
  testID?: string;
}

/** What is wrong with a field, below its box and its help text. */
export const FieldMessage = ({ text, help, testID }: FieldMessageProps) => (
  <>
    {!!help && <Text style={styles.help}>{help}</Text>}
    {!!text && (
      <Text style={styles.message} role="alert" testID={testID}>
        {text}
      </Text>
    )}
  </>
);

const styles = StyleSheet.create({
  help: { ...textStyles.small, marginTop: 5, color: COLORS.BOULDER },
  message: {
    marginTop: 5,
    color: COLORS.RED,
    ...textStyles.smallStrong,
  },
});
