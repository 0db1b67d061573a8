import { format } from 'date-fns/format';
import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { COLORS } from '@/constants/colors';
import { CaptionButton } from '@/core/components/buttons/CaptionButton';
import { Backdrop } from '@/core/components/overlays/Backdrop';
import { useCloseWhenLeft } from '@/core/components/overlays/useCloseWhenLeft';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';
import { isFrench } from '@/localisation/locale';
import { Modal } from '@/platform/Modal';

import { noFocusRing } from './browserKeys';
import { choicesFor, clampDate, type DatePart, withPart } from './dateChoices';
import { Wheel, type WheelHandle, Wheels } from './Wheel';

interface DatePickerProps {
  isVisible: boolean;
  /** Where the wheels start; the latest date unless given. */
  value?: Date;
  minimumDate: Date;
  maximumDate: Date;
  onConfirm: (date: Date) => void;
  onCancel: () => void;
  title?: string;
  testID?: string;
  confirmTestID?: string;
}

/** Asks for a date with three wheels, in a panel at the bottom of the screen. */
export function DatePicker({ isVisible, onCancel, ...panel }: DatePickerProps) {
  useCloseWhenLeft(isVisible, onCancel);
  return (
    <Modal visible={isVisible} transparent animationType="fade" statusBarTranslucent onRequestClose={onCancel}>
      <View style={styles.screen}>
        <Backdrop onPress={onCancel} testID="date-picker-backdrop" />
        {isVisible && <Panel {...panel} onCancel={onCancel} />}
      </View>
    </Modal>
  );
}

function Panel({
  value,
  minimumDate,
  maximumDate,
  onConfirm,
  onCancel,
  title,
  testID = 'date-picker',
  confirmTestID = 'date-picker-confirm',
}: Omit<DatePickerProps, 'isVisible'>) {
  const insets = useSafeAreaInsets();
  const [date, setDate] = useState(() => clampDate(value ?? maximumDate, minimumDate, maximumDate));

  const wheels = useRef(new Map<DatePart, WheelHandle>());

  const parts: DatePart[] = isFrench() ? ['day', 'month', 'year'] : ['month', 'day', 'year'];
  const current = { day: date.getDate(), month: date.getMonth(), year: date.getFullYear() };
  const label = (part: DatePart, choice: number): string =>
    part === 'month' ? format(new Date(2000, choice, 1), 'LLLL') : String(choice);

  const confirm = (): void => {
    let chosen = date;
    for (const [part, wheel] of wheels.current) {
      const value = wheel.turningTo();
      if (value !== undefined) chosen = withPart(chosen, part, value, minimumDate, maximumDate);
    }
    onConfirm(chosen);
  };

  return (
    <View
      style={[styles.panel, { paddingBottom: insets.bottom + 16 }]}
      aria-modal
      aria-label={title}
      tabIndex={-1}
      testID={testID}
    >
      <View style={styles.header}>
        <CaptionButton
          caption={mergedTranslator.t('forms.cancelButton.caption')}
          onPress={onCancel}
          buttonContainerStyle={styles.headerButton}
          captionStyles={styles.cancel}
          testID="date-picker-cancel"
        />
        <Text style={styles.title} numberOfLines={2}>
          {title}
        </Text>
        <CaptionButton
          caption={mergedTranslator.t('profile.personalInfo.done')}
          onPress={confirm}
          buttonContainerStyle={styles.headerButton}
          captionStyles={styles.confirm}
          testID={confirmTestID}
        />
      </View>
      <Wheels>
        {parts.map((part) => (
          <Wheel
            key={part}
            ref={(wheel) => {
              if (wheel) wheels.current.set(part, wheel);
              else wheels.current.delete(part);
            }}
            choices={choicesFor(part, date, minimumDate, maximumDate).map((choice) => ({
              value: choice,
              label: label(part, choice),
            }))}
            share={part === 'month' ? 1.6 : 1}
            value={current[part]}
            onChange={(next) => setDate((shown) => withPart(shown, part, next, minimumDate, maximumDate))}
            accessibilityLabel={mergedTranslator.t(`forms.date.${part}`)}
            testID={`${testID}-${part}`}
          />
        ))}
      </Wheels>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end', backgroundColor: COLORS.HALF_TRANSPARENT },
  // The modal focuses its first focusable element: this panel, so that no button shows a focus ring.
  panel: { ...noFocusRing, borderTopLeftRadius: 16, borderTopRightRadius: 16, backgroundColor: COLORS.WHITE },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 8,
    paddingHorizontal: 20,
    borderBottomWidth: 1,
    borderBottomColor: COLORS.MERCURY_GRAY,
  },
  headerButton: { minHeight: 52 },
  title: { flex: 1, color: COLORS.BLACK, ...textStyles.bodyStrong, textAlign: 'center' },
  cancel: { color: COLORS.SCORPION_GRAY, ...textStyles.body },
  confirm: { color: COLORS.BLACK, ...textStyles.bodyStrong },
});
