import { StyleSheet, Text } from 'react-native';

import { COLORS } from '@/constants/colors';
import { useSpoken } from '@/core/components/text/SpokenText';
import { textStyles } from '@/core/components/text/textStyles';

interface FieldMessageProps {
  text: string;
  /** What the field asks for. */
  help?: string;
  /** Said at once: it answers what was sent. To what a form itself refuses, the focus leads. */
  isAnswer?: boolean;
  testID?: string;
}

/** What is wrong with a field, below its box and its help text. */
export const FieldMessage = ({ text, help, isAnswer = false, testID }: FieldMessageProps) => {
  useSpoken(isAnswer ? text : '');
  return (
    <>
      {!!help && <Text style={styles.help}>{help}</Text>}
      {!!text && (
        <Text style={styles.message} role="alert" aria-live={isAnswer ? 'polite' : undefined} testID={testID}>
          {text}
        </Text>
      )}
    </>
  );
};

const styles = StyleSheet.create({
  help: { ...textStyles.small, marginTop: 5, color: COLORS.BOULDER },
  message: {
    marginTop: 5,
    color: COLORS.RED,
    ...textStyles.smallStrong,
  },
});
