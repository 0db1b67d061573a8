import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { ScrollView } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { DatePicker } from './DatePicker';
import { ROW_HEIGHT } from './Wheel';

/** Opens the picker at 31 July 2011, and returns the function that receives the confirmed date. */
function openPicker() {
  const onConfirm = jest.fn();
  const frame = { x: 0, y: 0, width: 390, height: 844 };
  render(
    <SafeAreaProvider initialMetrics={{ frame, insets: { top: 0, bottom: 0, left: 0, right: 0 } }}>
      <DatePicker
        isVisible
        minimumDate={new Date(1925, 0, 1)}
        maximumDate={new Date(2011, 6, 31)}
        onConfirm={onConfirm}
        onCancel={jest.fn()}
      />
    </SafeAreaProvider>,
  );
  return onConfirm;
}

it('returns the date in the middle of the wheels if the customer confirms while a wheel is still turning', () => {
  const onConfirm = openPicker();
  const years = within(screen.getByTestId('date-picker-year')).UNSAFE_getByType(ScrollView);
  fireEvent(years, 'scrollBeginDrag');
  fireEvent.scroll(years, { nativeEvent: { contentOffset: { x: 0, y: (1990 - 1925) * ROW_HEIGHT + 9 } } });
  fireEvent.press(screen.getByTestId('date-picker-confirm'));
  expect(onConfirm).toHaveBeenCalledWith(new Date(1990, 6, 31));
});

it('chooses the typed year and month, and keeps the day', () => {
  const onConfirm = openPicker();
  const type = (part: string, text: string) => {
    const wheel = screen.getByTestId(`date-picker-${part}`);
    for (const key of text) fireEvent(wheel, 'keyDown', { nativeEvent: { key, timeStamp: 5000 }, currentTarget: part });
  };
  type('year', '1990');
  // The first letter also matches April, which has no 31st day.
  type('month', 'aug');
  fireEvent.press(screen.getByTestId('date-picker-confirm'));
  expect(onConfirm).toHaveBeenCalledWith(new Date(1990, 7, 31));
});

it('keeps the pressed year if a busy phone has not scrolled the wheel yet', () => {
  jest.useFakeTimers();
  const onConfirm = openPicker();
  const years = within(screen.getByTestId('date-picker-year')).UNSAFE_getByType(ScrollView);
  fireEvent.scroll(years, { nativeEvent: { contentOffset: { x: 0, y: (2011 - 1925) * ROW_HEIGHT } } });
  act(() => void jest.advanceTimersByTime(1000));
  fireEvent.press(screen.getByTestId('date-picker-year-2010', { includeHiddenElements: true }));
  act(() => void jest.advanceTimersByTime(1000));
  fireEvent.press(screen.getByTestId('date-picker-confirm'));
  expect(onConfirm).toHaveBeenCalledWith(new Date(2010, 6, 31));
});
