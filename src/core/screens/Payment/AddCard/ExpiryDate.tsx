import { type Ref, useId, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { FieldMessage } from '@/core/components/inputs/FieldMessage';
import { type Focusable, type FormInputProps, shownError } from '@/core/components/inputs/formInput';
import { QAVSelectOptions } from '@/core/components/inputs/QAVSelectOptions';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';

import { months } from './months';

const YEARS_AHEAD = 100;

const asOptions = (texts: readonly string[]) => texts.map((text) => ({ label: text, value: text }));

type PartProps = FormInputProps<string> & { ref?: Ref<Focusable> };

/** The fields for month and year of a card's expiry date, with a shared error message below. */
export function ExpiryDate({ month, year }: { month: PartProps; year: PartProps }) {
  const [thisYear] = useState(() => new Date().getFullYear());
  const years = Array.from({ length: YEARS_AHEAD + 1 }, (_, index) => String(thisYear + index));
  const monthMessageId = useId();
  const label = mergedTranslator.t('profile.paymentInfo.expDate');

  return (
    <View style={styles.container}>
      <Text style={styles.label}>{label}</Text>
      <View style={styles.row}>
        <QAVSelectOptions
          {...month}
          messageId={monthMessageId}
          options={asOptions(months)}
          accessibilityLabel={label}
          viewContainerStyle={styles.part}
          testID="add-card-month"
        />
        <QAVSelectOptions
          {...year}
          options={asOptions(years)}
          accessibilityLabel={label}
          viewContainerStyle={styles.part}
          testID="add-card-year"
        />
      </View>
      <FieldMessage id={monthMessageId} text={shownError(month)} />
    </View>
  );
}

const styles = StyleSheet.create({
  container: { marginBottom: 14 },
  label: { ...textStyles.body, marginBottom: 8, color: COLORS.BLACK },
  row: { flexDirection: 'row', gap: 12 },
  part: { flex: 1, width: 'auto', marginBottom: 0 },
});
