import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ComponentType, useState } from 'react';
import {
  DeviceEventEmitter,
  Dimensions,
  Keyboard,
  Linking,
  StyleSheet,
  Text,
  TextInput,
  type ViewStyle,
} from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import type { FormInputProps } from '@/core/components/inputs/formInput';
import { QAVInputWithIcons } from '@/core/components/inputs/QAVInputWithIcons';
import { QAVSelectOptions } from '@/core/components/inputs/QAVSelectOptions';
import { QAVTextInput } from '@/core/components/inputs/QAVTextInput';
import * as screenReader from '@/platform/screenReader';

import { DatePickerInput } from './DatePickerInput/DatePickerInput';
import { FormPage } from './FormPage';
import { QAVCheckbox } from './QAVCheckbox';
import { SmsSubscriptionCheckbox } from './SmsSubscriptionCheckbox';
import { PlaceSearch } from './StoreParts/PlaceSearch';
import { useFormFields } from './useFormFields';

const NO_INSETS = { top: 0, bottom: 0, left: 0, right: 0 };

type FieldProps = FormInputProps<string, undefined> & { testID: string };

/** Renders a form with one field. */
function showField(name: string, Field: ComponentType<FieldProps>, error?: string) {
  function Form() {
    const form = useFormFields(
      () => ({ [name]: '' }),
      () => ({ [name]: error }),
    );
    return <Field {...form.input(name)} testID="input" />;
  }
  render(<Form />);
  const input = () => screen.getByTestId('input');
  return {
    /** Types character by character, because the field reformats the text after each one. */
    type(text: string) {
      fireEvent(input(), 'focus');
      for (const key of text) fireEvent.changeText(input(), `${String(input().props.value)}${key}`);
    },
    leave: () => fireEvent(input(), 'blur'),
    value: () => String(input().props.value),
  };
}

it.each([
  ['firstName', ' Mary Ann 2', 'Mary Ann ', 'Mary Ann'],
  ['email', ' mary@example.com ', 'mary@example.com', 'mary@example.com'],
  ['zipcode', 'H2X1Y4', 'H2X 1Y4', 'H2X 1Y4'],
  ['phone', '514555', '514555', '514555'],
  ['phone', '+1 514 555 1234', '(514)555-1234', '(514)555-1234'],
  ['comments', ' as typed  2 ', 'as typed  2 ', 'as typed  2'],
])('the field "%s" formats %j as %j during typing, and as %j on blur', (name, typed, expected, left) => {
  const field = showField(name, QAVInputWithIcons);
  field.type(typed);
  expect(field.value()).toBe(expected);
  field.leave();
  expect(field.value()).toBe(left);
});

it('keeps a stored name that is longer than the limit for typing', () => {
  const name = 'Anne '.repeat(20).trim();
  render(<QAVTextInput label="First name" name="firstName" value={name} onChange={jest.fn()} testID="input" />);
  // With a smaller `maxLength`, Android would truncate the name.
  expect(screen.getByTestId('input').props.maxLength).toBe(name.length);
});

it('the value starts below the label, which grows with the text size of the phone', () => {
  Dimensions.set({ window: { ...Dimensions.get('window'), fontScale: 1.35 } });
  render(<QAVInputWithIcons label="Phone" name="phone" value="(514)555-1234" onChange={jest.fn()} testID="input" />);
  const label = StyleSheet.flatten(screen.getByText('PHONE', { includeHiddenElements: true }).props.style);
  const { paddingTop } = StyleSheet.flatten(screen.getByTestId('input').props.style);
  expect(paddingTop).toBeGreaterThanOrEqual(label.top + label.lineHeight * 1.35);
});

it('shows an error on blur, and hides it while the field is edited', () => {
  const field = showField('email', (props) => <QAVTextInput {...props} label="E-mail" />, 'Not an address');
  expect(screen.queryByText('Not an address')).toBeNull();
  field.leave();
  expect(screen.getByText('Not an address')).toBeTruthy();
  field.type('a');
  expect(screen.queryByText('Not an address')).toBeNull();
});

it('the return key moves to the next field, and a list returns the chosen value', () => {
  const provinces = ['Ontario', 'Québec'].map((label) => ({ label, value: label.toLowerCase() }));
  const send = jest.fn();
  function Form() {
    const form = useFormFields(
      () => ({ city: '', state: '', terms: false }),
      ({ state, terms }) => ({ state: state ? undefined : 'Choose one', terms: terms ? undefined : 'Please tick' }),
    );
    return (
      <>
        <QAVTextInput {...form.input('city', 'state')} label="City" testID="city" />
        <QAVSelectOptions {...form.input('state')} options={provinces} placeholder="Province" />
        <QAVCheckbox {...form.input('terms')} textSingle="I agree" accessibilityLabel="Terms" />
        <Text onPress={() => form.submit(send)}>Send</Text>
      </>
    );
  }
  render(<Form />);
  const dismiss = jest.spyOn(Keyboard, 'dismiss');
  const goOn = jest.spyOn(screenReader, 'moveScreenReader');
  fireEvent.changeText(screen.getByTestId('city'), 'Laval ');
  fireEvent(screen.getByTestId('city'), 'submitEditing');
  expect(dismiss).toHaveBeenCalled();
  expect(goOn).toHaveBeenCalled();

  fireEvent.press(screen.getByText('Send'));
  expect([screen.queryByText('Choose one'), screen.queryByText('Please tick')]).not.toContain(null);
  fireEvent.press(screen.getByTestId('select-state'));
  fireEvent.press(screen.getByText('Québec'));
  expect(screen.getByTestId('select-state')).toHaveTextContent('Québec');
  // The text is hidden from screen readers, because the check box has the same name.
  fireEvent.press(screen.getByText('I agree', { includeHiddenElements: true }));
  expect(screen.queryByText('Please tick')).toBeNull();
  fireEvent.press(screen.getByText('Send'));
  expect(send).toHaveBeenCalledWith({ city: 'Laval', state: 'québec', terms: true });
});

it('the return key of the last field closes the keyboard', () => {
  showField('phone', QAVInputWithIcons);
  const dismiss = jest.spyOn(Keyboard, 'dismiss').mockClear();
  fireEvent(screen.getByTestId('input'), 'submitEditing');
  expect(dismiss).toHaveBeenCalledTimes(1);
});

it('submitting focuses the first invalid field', () => {
  function Form() {
    const form = useFormFields(
      () => ({ last: '', first: '', terms: false }),
      () => ({ last: 'Last?', first: 'First?', terms: 'Please tick' }),
    );
    return (
      <>
        <QAVTextInput {...form.input('first')} label="First name" testID="first" />
        <QAVTextInput {...form.input('last')} label="Last name" testID="last" />
        <QAVCheckbox {...form.input('terms')} textSingle="I agree" accessibilityLabel="Terms" />
        <Text onPress={() => form.submit(jest.fn())}>Send</Text>
      </>
    );
  }
  render(<Form />);
  const focus = jest.spyOn(TextInput.prototype, 'focus').mockClear();
  const goOn = jest.spyOn(screenReader, 'moveScreenReader').mockClear();
  const announce = jest.spyOn(screenReader, 'announce').mockClear();
  fireEvent.press(screen.getByText('Send'));
  expect(focus.mock.contexts).toMatchObject([{ props: { testID: 'first' } }]);
  expect(goOn).not.toHaveBeenCalled();
  // Screen readers read each error when they reach its field, so the form announces none.
  expect(announce).not.toHaveBeenCalled();
  // If the field already has the focus, the form moves the screen reader to the field instead.
  jest.spyOn(TextInput.prototype, 'isFocused').mockReturnValueOnce(true);
  fireEvent.press(screen.getByText('Send'));
  expect(goOn).toHaveBeenCalledWith(focus.mock.contexts[0]);
});

it('shows a long list on a wheel, which starts at the chosen value', () => {
  const provinces = ['Alberta', 'Ontario', 'Québec'].map((label) => ({ label, value: label }));
  showField('state', (props) => (
    <SafeAreaProvider initialMetrics={{ frame: { x: 0, y: 0, width: 390, height: 844 }, insets: NO_INSETS }}>
      <QAVSelectOptions {...props} options={provinces} hasWheel />
    </SafeAreaProvider>
  ));
  const choose = (turn?: () => void) => {
    fireEvent.press(screen.getByTestId('input'));
    turn?.();
    fireEvent.press(screen.getByText('Select'));
    return screen.getByTestId('input');
  };
  expect(choose()).toHaveTextContent('Alberta');
  expect(choose(() => fireEvent.press(screen.getByText('Québec', { includeHiddenElements: true })))).toHaveTextContent(
    'Québec',
  );
  expect(choose()).toHaveTextContent('Québec');
});

it('expands the full consent text for text messages, with working links', () => {
  const opened = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  render(<SmsSubscriptionCheckbox name="sms" value={false} onChange={jest.fn()} />);
  expect(screen.queryByText(/^Reply HELP/)).toBeNull();
  fireEvent.press(screen.getByText('Read More'));
  expect(screen.getByText(/^Reply HELP/)).toHaveTextContent(
    /^Reply HELP for help\..* View Terms & Privacy\. Contact Kestrine Clothing at .* \+ service@kestrine\.example$/,
  );
  for (const link of ['Terms', 'Privacy.', 'service@kestrine.example']) fireEvent.press(screen.getByText(link));
  expect(opened.mock.calls.flat()).toEqual([
    expect.stringMatching(/terms/),
    expect.stringMatching(/privacy/),
    'mailto:service@kestrine.example',
  ]);
  fireEvent.press(screen.getByText('Read Less'));
  expect(screen.queryByText(/^Reply HELP/)).toBeNull();
});

it('clears the search field for stores, and searches near the device on request', () => {
  const [onUseLocation, onSubmit] = [jest.fn(), jest.fn()];
  function Search() {
    const [place, setPlace] = useState('');
    return (
      <PlaceSearch
        value={place}
        placeholder="City"
        onChangeText={setPlace}
        {...{ onUseLocation, onSubmit }}
        fieldTestID="place"
        locationTestID="here"
      />
    );
  }
  render(<Search />);
  expect(screen.queryByRole('button', { name: 'Clear' })).toBeNull();
  fireEvent.changeText(screen.getByLabelText('City'), 'Laval');
  fireEvent(screen.getByTestId('place'), 'submitEditing');
  fireEvent.press(screen.getByRole('button', { name: 'Clear' }));
  expect(screen.getByTestId('place')).toHaveDisplayValue('');
  fireEvent.press(screen.getByTestId('here'));
  expect([onSubmit, onUseLocation].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
});

it('confirming the date picker without a change keeps the birthday, or leaves the field empty', () => {
  const onChange = jest.fn();
  const field = (value?: Date) => (
    <SafeAreaProvider initialMetrics={{ frame: { x: 0, y: 0, width: 390, height: 844 }, insets: NO_INSETS }}>
      <DatePickerInput
        name="birthday"
        value={value}
        onChange={onChange}
        minDate={new Date(1925, 0, 1)}
        maxDate={new Date(2011, 6, 20)}
        placeholder="Birthday"
      />
    </SafeAreaProvider>
  );
  const confirm = () => {
    fireEvent.press(screen.getByRole('button', { name: /^Birthday/ }));
    fireEvent.press(screen.getByTestId('date-picker-confirm'));
  };
  render(field());
  confirm();
  screen.rerender(field(new Date(1988, 1, 7)));
  expect(screen.getByRole('button', { name: 'Birthday, 02-07-1988' })).toHaveTextContent('02-07-1988');
  confirm();
  expect(onChange.mock.calls).toEqual([[undefined], [new Date(1988, 1, 7)]]);
  fireEvent.press(screen.getByRole('button', { name: /^Birthday/ }));
  fireEvent.press(screen.getByText('Cancel'));
  expect(screen.queryByTestId('date-picker-confirm')).toBeNull();
  expect(onChange).toHaveBeenCalledTimes(2);
});

it('keeps the button at the bottom of a form above the keyboard of an iPhone', () => {
  render(
    <FormPage title="Contact" buttonText="Send" testID="send">
      <Text>fields</Text>
    </FormPage>,
  );
  const page = () => screen.toJSON() as unknown as { props: { style: ViewStyle } };
  const keyboard = (event: string) =>
    act(() => DeviceEventEmitter.emit(event, { endCoordinates: { screenY: 508, height: 336 } }));
  keyboard('keyboardWillShow');
  expect(StyleSheet.flatten(page().props.style).paddingBottom).toBe(336);
  keyboard('keyboardWillHide');
  expect(StyleSheet.flatten(page().props.style).paddingBottom).toBe(0);
});
