import { fireEvent, render, screen } from '@testing-library/react-native';

import { FormTextInput } from './FormTextInput';

test.each([
  ['cardNumber', '٤٥٦٧۸۹۰۱०१२३', '4567 8901 0123'],
  ['phone', '٥١٤٥٥٥٠١٣٤', '(514)555-0134'],
  ['password', 'Aa!٤٥٦٧८', 'Aa!٤٥٦٧८'],
  ['comments', '٢ pour ma fille', '٢ pour ma fille'],
])('the field "%s" turns "%s" into "%s"', (name, typed, expected) => {
  const onChange = jest.fn();
  render(<FormTextInput name={name} value="" onChange={onChange} testID="input" />);
  fireEvent.changeText(screen.getByTestId('input'), typed);
  expect(onChange).toHaveBeenCalledWith(expected);
});
