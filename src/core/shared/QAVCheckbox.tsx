import { memo, type ReactNode, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { fontFamilyGlobal } from '@/constants/device';
import { CheckBox } from '@/core/components/inputs/CheckBox';
import { LinkText } from '@/core/components/text/LinkText';
import { mergedTranslator } from '@/localisation';

import { FormError } from './FormError';

export interface QAVCheckboxProps {
  checked: boolean;
  setChecked: (checked: boolean) => void;
  textSingle: ReactNode;
  /** Shown once the shopper asks for more. */
  textReadMore?: ReactNode;
  /** Shown until the box is ticked. */
  error?: string;
  accessibilityLabel: string;
  testID?: string;
}

/** A box to tick beside the text that the shopper agrees to. */
export const QAVCheckbox = memo(function QAVCheckbox({
  checked,
  setChecked,
  textSingle,
  textReadMore,
  error,
  accessibilityLabel,
  testID,
}: QAVCheckboxProps) {
  const [isExpanded, setIsExpanded] = useState(false);
  const hasShownError = Boolean(error) && !checked;

  return (
    <View style={styles.row}>
      <CheckBox
        value={checked}
        onValueChange={setChecked}
        tintColor={hasShownError ? COLORS.RED_ERROR : COLORS.BLACK}
        accessibilityLabel={accessibilityLabel}
        testID={testID}
      />
      <View style={styles.texts}>
        <Text style={styles.text}>
          {textSingle}
          {textReadMore ? (
            <LinkText
              text={mergedTranslator.t(isExpanded ? 'SmsConsent.readLess' : 'SmsConsent.readMore')}
              onPress={() => setIsExpanded(!isExpanded)}
            />
          ) : null}
        </Text>
        {textReadMore && isExpanded ? <Text style={[styles.text, styles.more]}>{textReadMore}</Text> : null}
        {hasShownError && <FormError text={error} style={styles.error} />}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 14 },
  texts: { flex: 1 },
  text: {
    color: COLORS.BLACK,
    fontFamily: fontFamilyGlobal,
    fontSize: 12,
    lineHeight: 18,
  },
  more: { marginTop: 8 },
  error: { marginTop: 6 },
});
