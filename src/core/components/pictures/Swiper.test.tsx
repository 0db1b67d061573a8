import { fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView, Text } from 'react-native';

import { DEVICE_WIDTH } from '@/constants/device';

import { Swiper } from './Swiper';

it('marks the dot of the visible item', () => {
  const seen = jest.fn();
  const data = ['one', 'two', 'three', 'four'];
  render(<Swiper data={data} onIndexChange={seen} renderItem={(item) => <Text>{item}</Text>} testID="row" />);
  const scrollTo = (x: number) => {
    const nativeEvent = { contentOffset: { x: x * DEVICE_WIDTH, y: 0 } };
    fireEvent.scroll(screen.UNSAFE_getByType(ScrollView), { nativeEvent });
    return screen.getByRole('button', { selected: true }).props.accessibilityLabel;
  };
  expect([0, 0.4, 0.6, 1.1, 3, 0].map(scrollTo)).toEqual(['1 / 4', '1 / 4', '2 / 4', '2 / 4', '4 / 4', '1 / 4']);
  expect(seen.mock.calls).toEqual([[1], [3], [0]]);
});
