import { StyleSheet, Text } from 'react-native';

import { COLORS } from '@/constants/colors';
import { liveRegion, useSpoken } from '@/core/components/text/SpokenText';
import { textStyles } from '@/core/components/text/textStyles';

interface FieldMessageProps {
  text: string;
  /** Explains what to enter. */
  help?: string;
  /**
   * Set this for errors from a server's response: screen readers read them at once. Errors that the form finds itself
   * are read when the focus moves to the field.
   */
  isAnswer?: boolean;
  id?: string;
  testID?: string;
}

/** The help text and the error message below a field. */
export const FieldMessage = ({ text, help, isAnswer = false, id, testID }: FieldMessageProps) => {
  useSpoken(isAnswer ? text : '');
  return (
    <>
      {!!help && <Text style={styles.help}>{help}</Text>}
      {!!text && (
        <Text id={id} style={styles.message} role="alert" {...(isAnswer && liveRegion)} testID={testID}>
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
