import { type ReactNode, type Ref, useLayoutEffect, useRef, useState } from 'react';
import {
  Keyboard,
  Pressable,
  ScrollView,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { optionList, pressOnSpace } from '@/core/components/inputs/browserKeys';
import { Backdrop } from '@/core/components/overlays/Backdrop';
import { useCloseWhenLeft } from '@/core/components/overlays/useCloseWhenLeft';
import { CheckIcon, ChevronDownIcon } from '@/core/components/pictures/icons';
import { textStyles } from '@/core/components/text/textStyles';
import { Modal } from '@/platform/Modal';

import { type Focusable, useFocusWithoutKeyboard } from './formInput';
import { type DropDownDirection, type Frame, positionList } from './positionList';

export type { DropDownDirection };

export interface DropDownItem<Value> {
  label: string;
  value: Value;
}

interface DropDownProps<Value extends string | number> {
  ref?: Ref<Focusable>;
  items: readonly DropDownItem<Value>[];
  value?: Value | '';
  isOpen: boolean;
  setIsOpen: (isOpen: boolean) => void;
  onSelect: (value: Value) => void;
  placeholder?: string;
  disabled?: boolean;
  /** Shows the list in the middle of the screen instead of next to the field. */
  isModalList?: boolean;
  direction?: DropDownDirection;
  /** `null` hides the arrow. */
  arrowIcon?: ReactNode;
  tickIcon?: ReactNode;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  /** Id of the view with the error message. */
  messageId?: string;
  testID?: string;
  style?: StyleProp<ViewStyle>;
  openStyle?: StyleProp<ViewStyle>;
  listStyle?: StyleProp<ViewStyle>;
  placeholderStyle?: StyleProp<TextStyle>;
  valueStyle?: StyleProp<TextStyle>;
  valueContainerStyle?: StyleProp<ViewStyle>;
  itemLabelStyle?: StyleProp<TextStyle>;
  arrowContainerStyle?: StyleProp<ViewStyle>;
}

const ROW_HEIGHT = 46;
const LONGEST_LIST = ROW_HEIGHT * 6.5;
/**
 * Delay between closing the keyboard and measuring the field: the page must first return to its normal position. The
 * event `keyboardDidHide` would be too early, because the page still moves after it on Android.
 */
const KEYBOARD_GOES_MS = 400;

export function DropDown<Value extends string | number>({
  ref,
  items,
  value,
  isOpen,
  setIsOpen,
  onSelect,
  placeholder,
  disabled = false,
  isModalList = false,
  direction = 'AUTO',
  arrowIcon = <ChevronDownIcon />,
  tickIcon = <CheckIcon />,
  accessibilityLabel,
  accessibilityHint,
  messageId,
  testID,
  style,
  openStyle,
  listStyle,
  placeholderStyle,
  valueStyle,
  valueContainerStyle,
  itemLabelStyle,
  arrowContainerStyle,
}: DropDownProps<Value>) {
  const fieldRef = useRef<View>(null);
  const listRef = useRef<ScrollView>(null);
  const [field, setField] = useState<Frame>();
  useFocusWithoutKeyboard(ref, fieldRef);
  useCloseWhenLeft(isOpen, () => setIsOpen(false));
  const chosenIndex = items.findIndex((item) => item.value === value);
  const chosen = items[chosenIndex];
  const label = accessibilityLabel ?? placeholder;
  const listHeight = Math.min(items.length * ROW_HEIGHT + 2, LONGEST_LIST);

  useLayoutEffect(() => {
    if (!isOpen) return undefined;
    const measure = () => fieldRef.current?.measureInWindow((x, y, width, height) => setField({ x, y, width, height }));
    const isTyping = Keyboard.isVisible();
    if (!isTyping) measure();
    const timer = isTyping ? setTimeout(measure, KEYBOARD_GOES_MS) : undefined;
    Keyboard.dismiss();
    return () => {
      clearTimeout(timer);
      setField(undefined);
    };
  }, [isOpen]);

  const place = isModalList
    ? styles.modalList
    : field
      ? positionList(field, listHeight, DEVICE_HEIGHT, direction)
      : styles.unplacedList;

  return (
    <>
      <Pressable
        ref={fieldRef}
        style={[styles.field, style, isOpen && openStyle]}
        onPress={() => setIsOpen(!isOpen)}
        disabled={disabled}
        role="button"
        aria-expanded={isOpen}
        aria-disabled={disabled}
        accessibilityLabel={[label, chosen?.label].filter(Boolean).join(', ')}
        accessibilityHint={accessibilityHint}
        aria-describedby={messageId}
        testID={testID}
      >
        <View style={[styles.value, valueContainerStyle]}>
          <Text style={[styles.text, chosen ? valueStyle : [styles.placeholder, placeholderStyle]]} numberOfLines={2}>
            {chosen?.label ?? placeholder}
          </Text>
        </View>
        {arrowIcon != null && <View style={[styles.arrow, arrowContainerStyle]}>{arrowIcon}</View>}
      </Pressable>

      {/* Rendered in a modal, so that the list isn't clipped by a scroll view or covered by later siblings. */}
      <Modal
        visible={isOpen && !disabled}
        transparent
        // No fade-out: in browsers, a list that fades out takes the focus from the field that is pressed next.
        animationType={isOpen ? 'fade' : 'none'}
        statusBarTranslucent
        onRequestClose={() => setIsOpen(false)}
      >
        <Backdrop
          onPress={() => setIsOpen(false)}
          style={isModalList && styles.dimmed}
          testID={testID && `${testID}-backdrop`}
        />
        <View
          {...optionList}
          aria-label={label}
          style={[styles.list, place, listStyle]}
          testID={testID && `${testID}-list`}
        >
          <ScrollView
            ref={listRef}
            keyboardShouldPersistTaps="handled"
            onLayout={() =>
              listRef.current?.scrollTo({ y: Math.max(chosenIndex - 2, 0) * ROW_HEIGHT, animated: false })
            }
          >
            {items.map((item, index) => {
              const isChosen = index === chosenIndex;
              const choose = (): void => {
                setIsOpen(false);
                onSelect(item.value);
              };
              return (
                <Pressable
                  key={item.value}
                  style={({ pressed }) => [styles.item, (pressed || isChosen) && styles.highlighted]}
                  onPress={choose}
                  role="option"
                  aria-selected={isChosen}
                  accessibilityLabel={item.label}
                  testID={testID && `${testID}-${item.value}`}
                  {...pressOnSpace(choose)}
                >
                  <Text style={[styles.text, styles.itemLabel, itemLabelStyle]} numberOfLines={2}>
                    {item.label}
                  </Text>
                  {isChosen && tickIcon}
                </Pressable>
              );
            })}
          </ScrollView>
        </View>
      </Modal>
    </>
  );
}

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 48,
    borderWidth: 1,
    borderColor: COLORS.ALTO_GRAY,
    borderRadius: 4,
    backgroundColor: COLORS.WHITE,
  },
  value: { flex: 1, paddingHorizontal: 14, paddingVertical: 4 },
  text: { color: COLORS.BLACK, ...textStyles.bodyStrong },
  placeholder: { color: COLORS.BOULDER },
  arrow: { width: 46, alignItems: 'center', justifyContent: 'center' },
  dimmed: { backgroundColor: COLORS.HALF_TRANSPARENT },
  list: {
    position: 'absolute',
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: COLORS.ALTO_GRAY,
    borderRadius: 4,
    backgroundColor: COLORS.WHITE,
    boxShadow: '0 8px 24px rgba(0, 0, 0, 0.14)',
  },
  modalList: {
    top: DEVICE_HEIGHT * 0.15,
    left: DEVICE_WIDTH * 0.06,
    right: DEVICE_WIDTH * 0.06,
    maxHeight: DEVICE_HEIGHT * 0.7,
    borderRadius: 8,
  },
  unplacedList: { opacity: 0 },
  item: {
    minHeight: ROW_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 14,
    paddingVertical: 10,
  },
  highlighted: { backgroundColor: COLORS.ALABASTER },
  itemLabel: { flex: 1, ...textStyles.body },
});
