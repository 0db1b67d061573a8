import { format } from 'date-fns/format';
import { useRef, useState } from 'react';

import { mergedTranslator } from '@/localisation';
import { isFrench } from '@/localisation/locale';

import { choicesFor, clampDate, type DatePart, withPart } from './dateChoices';
import { PickerPanel, PickerWindow } from './PickerPanel';
import { Wheel, type WheelHandle } from './Wheel';

interface DatePickerProps {
  isVisible: boolean;
  /** Initial position of the wheels. Defaults to `maximumDate`. */
  value?: Date;
  minimumDate: Date;
  maximumDate: Date;
  onConfirm: (date: Date) => void;
  onCancel: () => void;
  title?: string;
  testID?: string;
  confirmTestID?: string;
}

/** Lets the customer choose a date with three wheels, in a panel at the bottom of the screen. */
export const DatePicker = ({ isVisible, testID = 'date-picker', ...panel }: DatePickerProps) => (
  <PickerWindow isVisible={isVisible} onCancel={panel.onCancel} testID={testID}>
    <Panel {...panel} testID={testID} />
  </PickerWindow>
);

function Panel({
  value,
  minimumDate,
  maximumDate,
  onConfirm,
  onCancel,
  title,
  testID,
  confirmTestID = 'date-picker-confirm',
}: Omit<DatePickerProps, 'isVisible'> & { testID: string }) {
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
    <PickerPanel title={title} onConfirm={confirm} onCancel={onCancel} testID={testID} confirmTestID={confirmTestID}>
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
    </PickerPanel>
  );
}
