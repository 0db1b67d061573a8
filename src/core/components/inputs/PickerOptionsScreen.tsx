import { useRef, useState } from 'react';

import type { DropDownItem } from './DropDown';
import { PickerPanel, PickerWindow } from './PickerPanel';
import { Wheel, type WheelHandle } from './Wheel';

interface PickerOptionsScreenProps<Value> {
  isVisible: boolean;
  closePicker: () => void;
  options: readonly DropDownItem<Value>[];
  /** Initial position of the wheel. Defaults to the first option. */
  value?: Value | '';
  onSelect: (value: Value) => void;
  title?: string;
  testID: string;
  wheelTestID?: string;
  confirmTestID?: string;
}

/** Lets the customer choose one of many options with a wheel, in a panel at the bottom of the screen. */
export const PickerOptionsScreen = <Value extends string | number>({
  isVisible,
  ...panel
}: PickerOptionsScreenProps<Value>) => (
  <PickerWindow isVisible={isVisible} onCancel={panel.closePicker} testID={panel.testID}>
    <Panel {...panel} />
  </PickerWindow>
);

function Panel<Value extends string | number>({
  closePicker,
  options,
  value,
  onSelect,
  title,
  testID,
  wheelTestID = `${testID}-wheel`,
  confirmTestID = `${testID}-confirm`,
}: Omit<PickerOptionsScreenProps<Value>, 'isVisible'>) {
  const wheel = useRef<WheelHandle>(null);
  const [index, setIndex] = useState(() =>
    Math.max(
      options.findIndex((option) => option.value === value),
      0,
    ),
  );
  const select = () => {
    const chosen = options[wheel.current?.turningTo() ?? index];
    if (chosen) onSelect(chosen.value);
    closePicker();
  };
  return (
    <PickerPanel title={title} onConfirm={select} onCancel={closePicker} testID={testID} confirmTestID={confirmTestID}>
      <Wheel
        ref={wheel}
        choices={options.map(({ label }, place) => ({ value: place, label }))}
        value={index}
        onChange={setIndex}
        accessibilityLabel={title ?? ''}
        testID={wheelTestID}
      />
    </PickerPanel>
  );
}
