import { fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView, Text } from 'react-native';

import { Swiper } from './Swiper';

it('marks the dot of the visible item, and the last dot when the row is scrolled to its end', () => {
  const seen = jest.fn();
  const data = ['one', 'two', 'three', 'four'];
  render(
    <Swiper data={data} itemWidth={100} onIndexChange={seen} renderItem={(item) => <Text>{item}</Text>} testID="row" />,
  );
  const scrollTo = (x: number) => {
    const size = { contentSize: { width: 400, height: 1 }, layoutMeasurement: { width: 250, height: 1 } };
    fireEvent.scroll(screen.UNSAFE_getByType(ScrollView), { nativeEvent: { contentOffset: { x, y: 0 }, ...size } });
    return screen.getByRole('button', { selected: true }).props.accessibilityLabel;
  };
  expect([0, 40, 60, 110, 150, 0].map(scrollTo)).toEqual(['1 / 4', '1 / 4', '2 / 4', '2 / 4', '4 / 4', '1 / 4']);
  expect(seen.mock.calls).toEqual([[1], [3], [0]]);
});
