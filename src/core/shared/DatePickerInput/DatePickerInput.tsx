import { format } from 'date-fns/format';
import { useState } from 'react';
import { Keyboard, Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { fontFamilyGlobalBold } from '@/constants/device';
import { pressOnSpace } from '@/core/components/inputs/browserKeys';
import { DatePicker } from '@/core/components/inputs/DatePicker';
import { QAVInputWithIcons } from '@/core/components/inputs/QAVInputWithIcons';
import { isFrench } from '@/localisation/locale';

interface DatePickerInputProps {
  name: string;
  value: Date;
  minDate: Date;
  /** Doubles as the empty value: while it is selected, the field shows no date. */
  maxDate: Date;
  placeholder: string;
  /** Shown in small capitals above the value. */
  label?: string;
  error?: string;
  isTouched?: boolean;
  onChangeValue: (date: Date) => void;
  setFieldTouched?: (name: string, isTouched: boolean) => void;
  testID?: string;
  pickerTestID?: string;
  confirmTestID?: string;
  containerStyle?: StyleProp<ViewStyle>;
}

const ignore = () => undefined;

/** A field that asks for its date with the date picker. */
export function DatePickerInput({
  name,
  value,
  minDate,
  maxDate,
  placeholder,
  label,
  error,
  isTouched = false,
  onChangeValue,
  setFieldTouched = ignore,
  testID,
  pickerTestID,
  confirmTestID,
  containerStyle,
}: DatePickerInputProps) {
  const [isOpen, setIsOpen] = useState(false);
  const hasDate = value.getTime() !== maxDate.getTime();
  const text = hasDate ? format(value, isFrench() ? 'dd-MM-yyyy' : 'MM-dd-yyyy') : '';

  const open = (): void => {
    Keyboard.dismiss();
    setFieldTouched(name, false);
    setIsOpen(true);
  };
  const close = (): void => {
    setIsOpen(false);
    setFieldTouched(name, true);
  };

  return (
    <View style={containerStyle}>
      <Pressable
        onPress={open}
        role="button"
        accessibilityLabel={[label ?? placeholder, text].filter(Boolean).join(', ')}
        testID={testID}
        {...pressOnSpace(open)}
      >
        <View style={styles.field}>
          <QAVInputWithIcons
            fieldName={name}
            value={text}
            label={label}
            placeholder={placeholder}
            error={error}
            touched={isTouched}
            editable={false}
            onChangeText={ignore}
            onBlur={ignore}
            setFieldTouched={ignore}
            accessible={false}
            inputContainerStyle={isOpen && styles.openFrame}
            textInputStyle={isOpen && styles.openText}
          />
        </View>
      </Pressable>
      <DatePicker
        isVisible={isOpen}
        value={value}
        minimumDate={minDate}
        maximumDate={maxDate}
        title={label ?? placeholder}
        onConfirm={(date) => {
          close();
          onChangeValue(date);
        }}
        onCancel={close}
        testID={pickerTestID}
        confirmTestID={confirmTestID}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  // Touches go to the surrounding pressable.
  field: { pointerEvents: 'none' },
  openFrame: { borderWidth: 2, borderColor: COLORS.BLACK },
  openText: { fontFamily: fontFamilyGlobalBold },
});
