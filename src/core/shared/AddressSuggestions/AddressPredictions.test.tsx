import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useRef } from 'react';
import { DeviceEventEmitter, ScrollView, TextInput } from 'react-native';

import { useScrollToEditedField } from '@/core/components/inputs/useKeyboardInset';

import { AddressPredictions } from './AddressPredictions';

const PAGE_HEIGHT = 256;
const FIELD = { top: 227, height: 25 };

const measuredAs = (top: number, height: number) => ({
  measureLayout: (_content: unknown, answer: (...box: number[]) => void) => answer(0, top, 300, height),
});

function Page({ count }: { count: number }) {
  const page = useRef<ScrollView>(null);
  const predictions = Array.from({ length: count }, (_, id) => ({
    place_id: `${id}`,
    description: `${id} Main Street`,
  }));
  return (
    <ScrollView ref={page} {...useScrollToEditedField(page)}>
      <AddressPredictions predictions={predictions} onPick={jest.fn()} onClose={jest.fn()} />
    </ScrollView>
  );
}

// With one row, the page scrolls until the row is visible. Six rows are higher than the visible area, so the page only
// scrolls until the field's label is at the top.
test.each([
  [1, 46, true, 78],
  [6, 266, true, FIELD.top - 24],
  [6, 266, false, undefined],
])(
  'scrolls the suggestions into view only while the keyboard is open (suggestions: %i, height: %i, open: %s)',
  (count, height, isOpen, expected) => {
    const scrollTo = jest.fn();
    Object.assign(ScrollView.prototype, {
      scrollTo,
      getInnerViewRef: () => ({}),
      getNativeScrollRef: () => ({ measure: (answer: (...box: number[]) => void) => answer(0, 0, 390, PAGE_HEIGHT) }),
    });
    jest.spyOn(TextInput.State, 'currentlyFocusedInput').mockReturnValue(measuredAs(FIELD.top, FIELD.height) as never);
    render(<Page count={count} />);
    const event = { endCoordinates: { screenY: 508, height: 336 } };
    act(() => DeviceEventEmitter.emit(isOpen ? 'keyboardDidShow' : 'keyboardDidHide', event));
    const list = screen.getByTestId('address-suggestions');
    Object.assign(screen.UNSAFE_getByProps({ testID: 'address-suggestions' }).instance, measuredAs(264, height));
    fireEvent(list, 'layout');
    expect(scrollTo.mock.lastCall?.[0].y).toBe(expected);
  },
);
