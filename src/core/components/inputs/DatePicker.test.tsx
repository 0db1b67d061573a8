import { fireEvent, render, screen, within } from '@testing-library/react-native';
import { ScrollView } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { DatePicker } from './DatePicker';
import { ROW_HEIGHT } from './Wheel';

it('returns the date in the middle of the wheels if the customer confirms while a wheel is still turning', () => {
  const onConfirm = jest.fn();
  const frame = { x: 0, y: 0, width: 390, height: 844 };
  render(
    <SafeAreaProvider initialMetrics={{ frame, insets: { top: 0, bottom: 0, left: 0, right: 0 } }}>
      <DatePicker
        isVisible
        minimumDate={new Date(1925, 0, 1)}
        maximumDate={new Date(2011, 6, 20)}
        onConfirm={onConfirm}
        onCancel={jest.fn()}
      />
    </SafeAreaProvider>,
  );
  const years = within(screen.getByTestId('date-picker-year')).UNSAFE_getByType(ScrollView);
  fireEvent(years, 'scrollBeginDrag');
  fireEvent.scroll(years, { nativeEvent: { contentOffset: { x: 0, y: (1990 - 1925) * ROW_HEIGHT + 9 } } });
  fireEvent.press(screen.getByTestId('date-picker-confirm'));
  expect(onConfirm).toHaveBeenCalledWith(new Date(1990, 6, 20));
});
