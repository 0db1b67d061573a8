import { type ReactNode, type Ref, useId, useState } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { keepFocus } from '@/core/components/inputs/browserKeys';
import { CheckBox } from '@/core/components/inputs/CheckBox';
import { type Focusable, type FormInputProps, shownError } from '@/core/components/inputs/formInput';
import { LinkText } from '@/core/components/text/LinkText';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';
import { isBrowser } from '@/platform/os';
import { useScreenReader } from '@/platform/screenReader';

import { FormError } from './FormError';

export interface ConsentProps extends FormInputProps<boolean> {
  testID?: string;
  /** Captions of the link that shows or hides the additional text. */
  captions?: { more: string; less: string };
  textContainer?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

interface QAVCheckboxProps extends ConsentProps {
  ref?: Ref<Focusable>;
  textSingle: ReactNode;
  /** Whether `textSingle` contains links. */
  hasLinks?: boolean;
  /** Additional text, hidden until the customer presses "Read more". */
  textReadMore?: ReactNode;
  /** Shown below the text and above the error. */
  help?: string;
  disabled?: boolean;
  /** The full wording of `textSingle`. Screen readers read it as the name of the check box. */
  accessibilityLabel: string;
}

/** A check box with a consent text. A press on the text toggles the box as well. */
export function QAVCheckbox({
  ref,
  value,
  error,
  touched,
  onChange,
  textSingle,
  textReadMore,
  hasLinks = Boolean(textReadMore),
  help,
  disabled = false,
  accessibilityLabel,
  captions = { more: mergedTranslator.t('SmsConsent.readMore'), less: mergedTranslator.t('SmsConsent.readLess') },
  textContainer,
  textStyle,
  testID,
}: QAVCheckboxProps) {
  const [isExpanded, setIsExpanded] = useState(false);
  const messageId = useId();
  const message = value ? '' : shownError({ error, touched });
  // Screen reader users expect a press on the text to open its links, not to toggle the box.
  const isReadAloud = useScreenReader();
  const toggle = disabled || isReadAloud ? undefined : () => onChange(!value);
  const linksOnly = { accessibilityLabel: isBrowser ? undefined : mergedTranslator.t('global.linksInText') };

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
        messageId={messageId}
        testID={testID}
      />
      <View style={[styles.texts, textContainer]}>
        <Text {...pressable(toggle)} {...(hasLinks ? linksOnly : readByBox)} style={[styles.text, textStyle]}>
          {textSingle}
          {textReadMore ? (
            <LinkText text={isExpanded ? captions.less : captions.more} onPress={() => setIsExpanded(!isExpanded)} />
          ) : null}
        </Text>
        {textReadMore && isExpanded ? (
          <Text {...pressable(toggle)} style={[styles.text, styles.more, textStyle]}>
            {textReadMore}
          </Text>
        ) : null}
        {!!help && <Text style={[styles.text, styles.help]}>{help}</Text>}
        <FormError id={messageId} text={message} isAnswer={false} style={styles.error} />
      </View>
    </View>
  );
}

/** Hidden from screen readers, because the check box has the same name and function. */
const readByBox = { accessible: false, 'aria-hidden': true } as const;

/**
 * `role: 'none'` prevents React Native from turning the text into a link. Phones' screen readers miss links inside
 * another link.
 */
const pressable = (onPress?: () => void) => ({ onPress, role: 'none', suppressHighlighting: true }) as const;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 14 },
  // As high as the check box, so that a single line is centred beside it.
  texts: { flex: 1, minHeight: 20, justifyContent: 'center' },
  text: {
    color: COLORS.BLACK,
    ...textStyles.small,
  },
  more: { marginTop: 8 },
  help: { marginTop: 6, color: COLORS.BOULDER },
  error: { marginTop: 6 },
});
