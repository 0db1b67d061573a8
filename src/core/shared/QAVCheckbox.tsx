import { type ReactNode, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { keepFocus } from '@/core/components/inputs/browserKeys';
import { CheckBox } from '@/core/components/inputs/CheckBox';
import { type FormInputProps, shownError } from '@/core/components/inputs/formInput';
import { LinkText } from '@/core/components/text/LinkText';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';

import { FormError } from './FormError';

export interface ConsentProps extends FormInputProps<boolean> {
  testID?: string;
}

interface QAVCheckboxProps extends ConsentProps {
  textSingle: ReactNode;
  /** Shown once the shopper asks for more. */
  textReadMore?: ReactNode;
  accessibilityLabel: string;
}

/** A check box with its consent text; pressing the text toggles it too. */
export function QAVCheckbox({
  value,
  error,
  touched,
  onChange,
  textSingle,
  textReadMore,
  accessibilityLabel,
  testID,
}: QAVCheckboxProps) {
  const [isExpanded, setIsExpanded] = useState(false);
  const message = value ? '' : shownError({ error, touched });
  const toggle = () => onChange(!value);

  return (
    <View style={styles.row} {...keepFocus}>
      <CheckBox
        value={value}
        onChange={onChange}
        tintColor={message ? COLORS.RED_ERROR : COLORS.BLACK}
        accessibilityLabel={accessibilityLabel}
        testID={testID}
      />
      <View style={styles.texts}>
        <Text style={styles.text} onPress={toggle} suppressHighlighting>
          {textSingle}
          {textReadMore ? (
            <LinkText
              text={mergedTranslator.t(isExpanded ? 'SmsConsent.readLess' : 'SmsConsent.readMore')}
              onPress={() => setIsExpanded(!isExpanded)}
            />
          ) : null}
        </Text>
        {textReadMore && isExpanded ? (
          <Text style={[styles.text, styles.more]} onPress={toggle} suppressHighlighting>
            {textReadMore}
          </Text>
        ) : null}
        <FormError text={message} style={styles.error} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 14 },
  texts: { flex: 1 },
  text: {
    color: COLORS.BLACK,
    ...textStyles.small,
  },
  more: { marginTop: 8 },
  error: { marginTop: 6 },
});
