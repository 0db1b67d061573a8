import { type Ref, useId, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { fontFamilyGlobalBold, isAndroid, isiOS } from '@/constants/device';
import { AppImage } from '@/core/components/pictures/AppImage';
import { INPUT_CHECKED } from '@/core/components/pictures/brandPictures';
import { ChevronDownIcon } from '@/core/components/pictures/icons';
import { textStyles } from '@/core/components/text/textStyles';

import { DropDown, type DropDownDirection, type DropDownItem } from './DropDown';
import { FieldMessage } from './FieldMessage';
import { type Focusable, type FormInputProps, shownError } from './formInput';
import { PickerOptionsScreen } from './PickerOptionsScreen';

interface QAVSelectOptionsProps<Value extends string | number> extends FormInputProps<Value, '' | undefined> {
  ref?: Ref<Focusable>;
  options: readonly DropDownItem<Value>[];
  /** Shown while no value is chosen, since the field has no visible label. */
  placeholder?: string;
  /** Shown below the box. */
  help?: string;
  /** Id of the error message, for forms that show it themselves, such as below a row of fields. */
  messageId?: string;
  disabled?: boolean;
  /** Shows the options on a wheel on iPhones. Use it for long lists. */
  hasWheel?: boolean;
  dropdownDirection?: DropDownDirection;
  accessibilityLabel?: string;
  testID?: string;
  wheelTestID?: string;
  confirmTestID?: string;
  viewContainerStyle?: StyleProp<ViewStyle>;
  customContainerStyles?: StyleProp<ViewStyle>;
  customPickerStyles?: StyleProp<ViewStyle>;
  dropdownBoxStyle?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  listItemLabelStyle?: StyleProp<TextStyle>;
  selectedValueStyle?: StyleProp<TextStyle>;
  selectedValueContainer?: StyleProp<ViewStyle>;
  arrowIconContainerStyle?: StyleProp<ViewStyle>;
}

/** A field whose value is chosen from a list. */
export function QAVSelectOptions<Value extends string | number = string>({
  ref,
  name,
  value,
  error,
  touched,
  onChange,
  onFocus,
  onBlur,
  options,
  placeholder,
  help,
  messageId,
  disabled = false,
  hasWheel = false,
  dropdownDirection = 'AUTO',
  accessibilityLabel,
  testID = `select-${name}`,
  wheelTestID,
  confirmTestID,
  viewContainerStyle,
  customContainerStyles,
  customPickerStyles,
  dropdownBoxStyle,
  labelStyle,
  listItemLabelStyle,
  selectedValueStyle,
  selectedValueContainer,
  arrowIconContainerStyle,
}: QAVSelectOptionsProps<Value>) {
  const [isOpen, setIsOpen] = useState(false);
  const message = shownError({ error, touched });
  const ownMessageId = useId();
  const isOnWheel = hasWheel && isiOS();
  const open = (opens: boolean) => {
    setIsOpen(opens);
    if (opens) onFocus?.();
    else onBlur?.();
  };

  return (
    <View style={[styles.container, viewContainerStyle]}>
      <View style={customContainerStyles}>
        <DropDown
          ref={ref}
          items={options}
          value={value}
          isOpen={isOpen && !isOnWheel}
          setIsOpen={open}
          onSelect={onChange}
          placeholder={placeholder}
          disabled={disabled}
          isModalList={isAndroid()}
          direction={dropdownDirection}
          arrowIcon={disabled ? null : <ChevronDownIcon />}
          tickIcon={<AppImage source={INPUT_CHECKED} style={styles.tick} contentFit="contain" />}
          accessibilityLabel={accessibilityLabel}
          accessibilityHint={message}
          messageId={messageId ?? ownMessageId}
          testID={testID}
          style={[styles.box, message ? styles.boxWithError : null, customPickerStyles]}
          openStyle={styles.openBox}
          listStyle={dropdownBoxStyle}
          placeholderStyle={[styles.placeholder, isOpen && styles.openText, labelStyle]}
          valueStyle={[styles.value, isOpen && styles.openText, selectedValueStyle]}
          valueContainerStyle={selectedValueContainer}
          itemLabelStyle={[styles.placeholder, listItemLabelStyle]}
          arrowContainerStyle={[styles.arrow, arrowIconContainerStyle]}
        />
      </View>
      {isOnWheel && (
        <PickerOptionsScreen
          isVisible={isOpen}
          closePicker={() => open(false)}
          options={options}
          value={value}
          onSelect={onChange}
          title={accessibilityLabel}
          testID={`${testID}-picker`}
          wheelTestID={wheelTestID}
          confirmTestID={confirmTestID}
        />
      )}
      <FieldMessage id={ownMessageId} text={messageId ? '' : message} help={help} />
    </View>
  );
}

const styles = StyleSheet.create({
  container: { width: '100%', marginBottom: 14 },
  box: { minHeight: 56 },
  boxWithError: { borderColor: COLORS.RED, backgroundColor: COLORS.FORM_ERR_BCKGRD },
  openBox: { borderWidth: 2, borderColor: COLORS.PICKER_BORDER_ANDROID },
  placeholder: { color: COLORS.BOULDER, ...textStyles.bodyStrong },
  value: { color: COLORS.BLACK, ...textStyles.bodyStrong },
  openText: { fontFamily: fontFamilyGlobalBold },
  arrow: {
    width: '15%',
    minWidth: 40,
    alignSelf: 'stretch',
    borderLeftWidth: 1,
    borderLeftColor: COLORS.PALLADIUM,
  },
  tick: { width: 16, height: 16, marginLeft: 10 },
});
