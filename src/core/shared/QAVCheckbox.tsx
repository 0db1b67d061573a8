import { type ReactNode, type Ref, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { keepFocus } from '@/core/components/inputs/browserKeys';
import { CheckBox } from '@/core/components/inputs/CheckBox';
import { type Focusable, type FormInputProps, shownError } from '@/core/components/inputs/formInput';
import { LinkText } from '@/core/components/text/LinkText';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';

import { FormError } from './FormError';

export interface ConsentProps extends FormInputProps<boolean> {
  testID?: string;
  /** Captions of the link that opens and closes the rest of the text. */
  captions?: { more: string; less: string };
}

interface QAVCheckboxProps extends ConsentProps {
  ref?: Ref<Focusable>;
  textSingle: ReactNode;
  /** Shown once the shopper asks for more. */
  textReadMore?: ReactNode;
  /** Below the text, above the error. */
  help?: string;
  disabled?: boolean;
  accessibilityLabel: string;
}

/** A check box with its consent text; pressing the text toggles it too. */
export function QAVCheckbox({
  ref,
  value,
  error,
  touched,
  onChange,
  textSingle,
  textReadMore,
  help,
  disabled = false,
  accessibilityLabel,
  captions = { more: mergedTranslator.t('SmsConsent.readMore'), less: mergedTranslator.t('SmsConsent.readLess') },
  testID,
}: QAVCheckboxProps) {
  const [isExpanded, setIsExpanded] = useState(false);
  const message = value ? '' : shownError({ error, touched });
  const toggle = disabled ? undefined : () => onChange(!value);

  return (
    <View style={styles.row} {...keepFocus}>
      <CheckBox
        ref={ref}
        value={value}
        onChange={onChange}
        disabled={disabled}
        tintColor={message ? COLORS.RED_ERROR : COLORS.BLACK}
        accessibilityLabel={accessibilityLabel}
        accessibilityHint={message}
        testID={testID}
      />
      <View style={styles.texts}>
        <Text style={styles.text} onPress={toggle} suppressHighlighting>
          {textSingle}
          {textReadMore ? (
            <LinkText text={isExpanded ? captions.less : captions.more} onPress={() => setIsExpanded(!isExpanded)} />
          ) : null}
        </Text>
        {textReadMore && isExpanded ? (
          <Text style={[styles.text, styles.more]} onPress={toggle} suppressHighlighting>
            {textReadMore}
          </Text>
        ) : null}
        {!!help && <Text style={[styles.text, styles.help]}>{help}</Text>}
        <FormError text={message} style={styles.error} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 14 },
  // As high as the box, for a single line.
  texts: { flex: 1, minHeight: 20, justifyContent: 'center' },
  text: {
    color: COLORS.BLACK,
    ...textStyles.small,
  },
  more: { marginTop: 8 },
  help: { marginTop: 6, color: COLORS.BOULDER },
  error: { marginTop: 6 },
});
