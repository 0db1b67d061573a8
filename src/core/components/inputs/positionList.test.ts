import { positionList } from './positionList';

const field = (y: number) => ({ x: 20, y, width: 300, height: 50 });

it.each([
  ['below a field near the top', 100, 'AUTO', { top: 154, maxHeight: 300 }],
  ['above a field near the bottom', 700, 'AUTO', { top: 396, maxHeight: 300 }],
  ['below the field with a scrolling list if there is enough room', 500, 'AUTO', { top: 554, maxHeight: 230 }],
  ['upwards if requested, no higher than the window', 200, 'TOP', { top: 16, maxHeight: 180 }],
  ['downwards if requested', 650, 'DOWN', { top: 704, maxHeight: 80 }],
] as const)('position of a dropdown list: %s', (_, y, direction, expected) => {
  expect(positionList(field(y), 300, 800, direction)).toEqual({ left: 20, width: 300, ...expected });
});
