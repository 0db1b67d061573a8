import { type Ref, useMemo, useState } from 'react';
import {
  Keyboard,
  type StyleProp,
  StyleSheet,
  Text,
  TextInput,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { COLORS } from '@/constants/colors';
import { fontFamilyGlobalBold, fontFamilyGlobalMedium, isAndroid } from '@/constants/device';
import { DropDown, type DropDownDirection, type DropDownItem } from '@/core/components/inputs/DropDown';
import { AppImage } from '@/core/components/pictures/AppImage';
import { INPUT_CHECKED } from '@/core/components/pictures/brandPictures';
import { ChevronDownIcon } from '@/core/components/pictures/icons';
import { responsiveFontSize } from '@/core/components/text/responsiveFontSize';

interface QAVSelectOptionsProps<Value extends string | number = string> {
  /** Ref of a hidden input. The previous field's return key can focus it, which dismisses the keyboard. */
  ref?: Ref<TextInput>;
  name?: string;
  value?: Value | '' | null;
  options?: readonly DropDownItem<Value>[];
  /** Not shown: give the text as the placeholder. */
  label?: string;
  placeholder?: string;
  error?: string | null;
  touched?: boolean;
  disabled?: boolean;
  onChangeValue: (value: Value) => void;
  onBlur?: (name: string) => void;
  dropdownDirection?: DropDownDirection;
  accessibilityLabel?: string;
  testID?: string;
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

export function QAVSelectOptions<Value extends string | number = string>({
  ref,
  name = '',
  value,
  options,
  placeholder,
  error,
  touched,
  disabled = false,
  onChangeValue,
  onBlur,
  dropdownDirection = 'AUTO',
  accessibilityLabel,
  testID,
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
  const [chosen, setChosen] = useState(value ?? '');
  const [lastValue, setLastValue] = useState(value);
  // Syncs the local selection whenever the form sets a new value.
  if (value !== lastValue) {
    setLastValue(value);
    setChosen(value ?? '');
  }
  const firstLabel = options?.[0]?.label;
  // `options` is a new array on every render, so compare the first label to detect a real change.
  // eslint-disable-next-line react-hooks/exhaustive-deps
  const items = useMemo(() => options ?? [], [firstLabel]);
  const hasShownError = Boolean(error && touched);

  return (
    <View style={[styles.container, viewContainerStyle]}>
      <View style={customContainerStyles}>
        <TextInput
          ref={ref}
          style={styles.hiddenInput}
          caretHidden
          showSoftInputOnFocus={false}
          onFocus={() => Keyboard.dismiss()}
          tabIndex={-1}
          aria-hidden
          importantForAccessibility="no-hide-descendants"
        />
        <DropDown
          items={items}
          value={chosen}
          isOpen={isOpen}
          setIsOpen={(opens) => {
            setIsOpen(opens);
            if (opens) onBlur?.(name);
          }}
          onSelect={(next) => {
            setChosen(next);
            onChangeValue(next);
          }}
          placeholder={placeholder}
          disabled={disabled}
          isModalList={isAndroid()}
          direction={dropdownDirection}
          arrowIcon={disabled ? null : <ChevronDownIcon />}
          tickIcon={<AppImage source={INPUT_CHECKED} style={styles.tick} contentFit="contain" />}
          accessibilityLabel={accessibilityLabel}
          testID={testID ?? (name ? `select-${name}` : undefined)}
          style={[styles.box, hasShownError && styles.boxWithError, customPickerStyles]}
          openStyle={styles.openBox}
          listStyle={dropdownBoxStyle}
          placeholderStyle={[styles.placeholder, isOpen && styles.openText, labelStyle]}
          valueStyle={[styles.value, isOpen && styles.openText, selectedValueStyle]}
          valueContainerStyle={selectedValueContainer}
          itemLabelStyle={[styles.placeholder, listItemLabelStyle]}
          arrowContainerStyle={[styles.arrow, arrowIconContainerStyle]}
        />
      </View>
      {hasShownError && (
        <Text style={styles.error} role="alert">
          {error}
        </Text>
      )}
    </View>
  );
}

const textSize = responsiveFontSize(15);

const styles = StyleSheet.create({
  container: { width: '100%', marginBottom: 14 },
  hiddenInput: { position: 'absolute', width: 1, height: 1, padding: 0, opacity: 0 },
  box: { height: 56 },
  boxWithError: { borderColor: COLORS.RED, backgroundColor: COLORS.FORM_ERR_BCKGRD },
  openBox: { borderWidth: 2, borderColor: COLORS.PICKER_BORDER_ANDROID },
  placeholder: { color: COLORS.BOULDER, fontFamily: fontFamilyGlobalMedium, fontSize: textSize },
  value: { color: COLORS.BLACK, fontFamily: fontFamilyGlobalMedium, fontSize: textSize },
  openText: { fontFamily: fontFamilyGlobalBold },
  arrow: {
    width: '15%',
    alignSelf: 'stretch',
    borderLeftWidth: 1,
    borderLeftColor: COLORS.PALLADIUM,
  },
  tick: { width: 16, height: 16, marginLeft: 10 },
  error: {
    marginTop: 5,
    color: COLORS.RED,
    fontFamily: fontFamilyGlobalMedium,
    fontSize: responsiveFontSize(10),
  },
});
