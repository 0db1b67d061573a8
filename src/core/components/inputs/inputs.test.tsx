import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ComponentType, useState } from 'react';

import { baseTranslator } from '@/localisation';

import { QAVInputWithIcons } from './QAVInputWithIcons';
import { QAVSelectOptions } from './QAVSelectOptions';
import { QAVTextInput } from './QAVTextInput';

interface FieldProps {
  value?: string;
  touched?: boolean;
  onChangeText: (text: string) => void;
  onBlur: () => void;
  setFieldTouched: (name: string, isTouched: boolean) => void;
}

/** A form of one field, which holds its value and whether it was touched. */
function showField(Field: ComponentType<FieldProps>) {
  function Form() {
    const [value, setValue] = useState('');
    const [touched, setTouched] = useState(false);
    return (
      <Field
        value={value}
        touched={touched}
        onChangeText={setValue}
        onBlur={() => {}}
        setFieldTouched={(_, isTouched) => setTouched(isTouched)}
      />
    );
  }
  render(<Form />);
  const input = () => screen.getByTestId('input');
  return {
    /** Types key by key, as the field rewrites the text in between. */
    type(text: string) {
      fireEvent(input(), 'focus');
      for (const key of text) fireEvent.changeText(input(), `${String(input().props.value)}${key}`);
    },
    change: (text: string) => fireEvent.changeText(input(), text),
    leave: () => fireEvent(input(), 'blur'),
    value: () => String(input().props.value),
  };
}

it.each([
  ['firstName', ' Mary Ann ', 'Mary Ann ', 'Mary Ann'],
  ['email', ' mary@example.com ', 'mary@example.com', 'mary@example.com'],
  ['zipcode', 'H2X 1Y4', 'H2X1Y4', 'H2X1Y4'],
  ['phone', '514555', '514555', '514555'],
  ['phone', '51455512345678', '(514)555-1234', '(514)555-1234'],
])('the field "%s" makes of %j while it is typed %j, and then %j', (fieldName, typed, expected, left) => {
  const field = showField((props) => <QAVInputWithIcons {...props} fieldName={fieldName} testID="input" />);
  field.type(typed);
  expect(field.value()).toBe(expected);
  field.leave();
  expect(field.value()).toBe(left);
});

it.each([
  ['phone', '514-555 12ab34999', '(514)555-1234', '(514)555-1234'],
  ['firstName', ' Élise 2 O’Neil ', 'Élise  O’Neil ', 'Élise  O’Neil'],
  ['email', ' as typed ', ' as typed ', ' as typed '],
])('a field labelled as "%s" makes of %j the text %j, and then %j', (kind, text, expected, left) => {
  const label = baseTranslator.lookup(`forms.${kind}.label`);
  const field = showField((props) => <QAVTextInput {...props} name="x" label={label} testID="input" />);
  field.change(text);
  expect(field.value()).toBe(expected);
  field.leave();
  expect(field.value()).toBe(left);
});

it('shows its error once the field was left, and hides it while the field is edited', () => {
  const field = showField((props) => (
    <QAVInputWithIcons {...props} fieldName="email" error="Not an address" testID="input" />
  ));
  expect(screen.queryByText('Not an address')).toBeNull();
  field.leave();
  expect(screen.getByText('Not an address')).toBeTruthy();
  field.type('a');
  expect(screen.queryByText('Not an address')).toBeNull();
});

it('selects an option, follows the form and keeps its list while the first option stays', () => {
  const onChangeValue = jest.fn();
  const onBlur = jest.fn();
  const options = (...labels: string[]) => labels.map((label) => ({ label, value: label.toLowerCase() }));
  const select = (value: string, list = options('Ontario', 'Québec')) => (
    <QAVSelectOptions
      name="province"
      placeholder="Province"
      value={value}
      options={list}
      onChangeValue={onChangeValue}
      onBlur={onBlur}
    />
  );
  render(select(''));

  fireEvent.press(screen.getByTestId('select-province'));
  expect(onBlur).toHaveBeenCalledWith('province');
  fireEvent.press(screen.getByText('Québec'));
  expect(onChangeValue).toHaveBeenCalledWith('québec');
  expect(screen.getByTestId('select-province')).toHaveTextContent('Québec');

  screen.rerender(select('ontario'));
  expect(screen.getByTestId('select-province')).toHaveTextContent('Ontario');

  screen.rerender(select('ontario', options('Ontario', 'Manitoba')));
  fireEvent.press(screen.getByTestId('select-province'));
  expect(screen.queryByText('Manitoba')).toBeNull();
  act(() => screen.rerender(select('', options('Alberta', 'Manitoba'))));
  expect(screen.getByText('Manitoba')).toBeTruthy();
});
