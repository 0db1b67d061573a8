import { format } from 'date-fns/format';
import { type Ref, useId, useRef, useState } from 'react';
import {
  Keyboard,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { COLORS } from '@/constants/colors';
import { fontFamilyGlobalBold } from '@/constants/device';
import { pressOnSpace } from '@/core/components/inputs/browserKeys';
import { DatePicker } from '@/core/components/inputs/DatePicker';
import { FieldFrame } from '@/core/components/inputs/FieldFrame';
import {
  type Focusable,
  type FormInputProps,
  shownError,
  useFocusWithoutKeyboard,
} from '@/core/components/inputs/formInput';
import { useValueStyle } from '@/core/components/inputs/QAVInputWithIcons';
import { isFrench } from '@/localisation/locale';

interface DatePickerInputProps extends FormInputProps<Date | undefined> {
  ref?: Ref<Focusable>;
  minDate: Date;
  /**
   * The latest date. The picker of an empty field starts at this date. Confirming this date clears the field, because
   * the customer may not have chosen a date.
   */
  maxDate: Date;
  placeholder: string;
  /** Shown in small capitals above the value. */
  label?: string;
  testID?: string;
  pickerTestID?: string;
  confirmTestID?: string;
  /** Style of the whole field, including the error message. */
  generalContainer?: StyleProp<ViewStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  /** Style of the frame around the value. */
  inputContainerStyle?: StyleProp<ViewStyle>;
  textInputStyle?: StyleProp<TextStyle>;
}

/** A form field that opens the date picker. */
export function DatePickerInput({
  ref,
  value,
  error,
  touched,
  onChange,
  onFocus,
  onBlur,
  minDate,
  maxDate,
  placeholder,
  label,
  testID,
  pickerTestID,
  confirmTestID,
  generalContainer,
  containerStyle,
  inputContainerStyle,
  textInputStyle,
}: DatePickerInputProps) {
  const [isOpen, setIsOpen] = useState(false);
  const field = useRef<View>(null);
  useFocusWithoutKeyboard(ref, field);
  const messageId = useId();
  const message = shownError({ error, touched });
  const valueStyle = useValueStyle(label);
  const text = value ? format(value, isFrench() ? 'dd-MM-yyyy' : 'MM-dd-yyyy') : '';

  const open = (): void => {
    Keyboard.dismiss();
    onFocus?.();
    setIsOpen(true);
  };
  const close = (): void => {
    setIsOpen(false);
    onBlur?.();
  };

  return (
    <View style={generalContainer}>
      <Pressable
        ref={field}
        onPress={open}
        role="button"
        accessibilityLabel={[label ?? placeholder, text].filter(Boolean).join(', ')}
        accessibilityHint={message}
        aria-describedby={messageId}
        testID={testID}
        {...pressOnSpace(open)}
      >
        <FieldFrame
          label={label}
          message={message}
          messageId={messageId}
          containerStyle={containerStyle}
          inputContainerStyle={[isOpen && styles.openFrame, inputContainerStyle]}
        >
          <Text
            style={[valueStyle, !text && styles.placeholder, isOpen && styles.openText, textInputStyle]}
            numberOfLines={1}
          >
            {text || placeholder}
          </Text>
        </FieldFrame>
      </Pressable>
      <DatePicker
        isVisible={isOpen}
        value={value}
        minimumDate={minDate}
        maximumDate={maxDate}
        title={label ?? placeholder}
        onConfirm={(date) => {
          close();
          onChange(date.getTime() === maxDate.getTime() ? undefined : date);
        }}
        onCancel={close}
        testID={pickerTestID}
        confirmTestID={confirmTestID}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  placeholder: { color: COLORS.BOULDER },
  openFrame: { borderWidth: 2, borderColor: COLORS.BLACK },
  openText: { fontFamily: fontFamilyGlobalBold },
});
