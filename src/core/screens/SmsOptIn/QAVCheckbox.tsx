import { memo, type ReactNode, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH, fontFamilyGlobal } from '@/constants/device';
import { CheckBox } from '@/core/components/CheckBox/CheckBox';
import { LinkText } from '@/core/components/LinkText/LinkText';
import { responsiveFontSize } from '@/core/components/responsiveFontSize';
import { mergedTranslator } from '@/localisation';

export interface QAVCheckboxProps {
  checked: boolean;
  setChecked: (checked: boolean) => void;
  textSingle: ReactNode;
  /** Shown once the shopper asks for more. */
  textReadMore?: ReactNode;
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

  return (
    <View>
      <View style={styles.row}>
        <CheckBox
          value={checked}
          onValueChange={() => setChecked(!checked)}
          tintColor={error && !checked ? COLORS.RED : COLORS.BLACK}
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
        </View>
      </View>
      {error ? (
        <Text style={styles.error} role="alert">
          {error}
        </Text>
      ) : null}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 14 },
  texts: { width: DEVICE_WIDTH * 0.73 },
  text: {
    color: COLORS.BLACK,
    fontFamily: fontFamilyGlobal,
    fontSize: responsiveFontSize(12, DEVICE_HEIGHT),
    lineHeight: responsiveFontSize(18, DEVICE_HEIGHT),
  },
  more: { marginTop: 8 },
  error: {
    marginTop: 5,
    color: COLORS.RED,
    fontFamily: fontFamilyGlobal,
    fontSize: responsiveFontSize(12, DEVICE_HEIGHT),
  },
});
