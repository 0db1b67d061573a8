import type { SyteCrop } from '@/domain/visualSearch';

import { drag, getImageBounds, getTappedItem, holdInside, settle, toCrop } from './cropBox';

/** 200 wide and 300 high, 50 from the left edge of the frame. */
const picture = getImageBounds({ width: 300, height: 300 }, { width: 400, height: 600 })!;
const box = { left: 100, top: 50, width: 90, height: 120 };

it('calculates the position of the picture once both sizes are known', () => {
  expect(picture).toEqual({ left: 50, top: 0, width: 200, height: 300 });
  expect(getImageBounds({ width: 300, height: 300 }, { width: 0, height: 0 })).toBeNull();
  expect(getImageBounds({ width: 0, height: 0 }, { width: 400, height: 600 })).toBeNull();
});

// Title, start of the touch (measured from the box's top left corner), distance moved, visible box, searched part of
// the picture
it.each<[string, [number, number], [number, number], number[], SyteCrop]>([
  [
    'upper left corner',
    [5, 5],
    [10, 20],
    [110, 70, 80, 100],
    { left: 0.3, top: 70 / 300, width: 0.7, height: 170 / 300 },
  ],
  ['lower edge', [45, 110], [99, 30], [100, 50, 90, 150], { left: 0.25, top: 50 / 300, width: 0.7, height: 200 / 300 }],
  [
    'right of the box',
    [95, 60],
    [10, 10],
    [100, 50, 100, 130],
    { left: 0.25, top: 50 / 300, width: 0.75, height: 0.6 },
  ],
  [
    'just left of the box',
    [-8, 60],
    [-10, 0],
    [90, 50, 100, 120],
    { left: 0.2, top: 50 / 300, width: 0.7, height: 170 / 300 },
  ],
  [
    'whole box beyond the right edge',
    [45, 60],
    [500, 0],
    [200, 50, 50, 120],
    { left: 0.75, top: 50 / 300, width: 1, height: 170 / 300 },
  ],
  [
    'whole box beyond the bottom edge',
    [45, 60],
    [0, 500],
    [100, 250, 90, 50],
    { left: 0.25, top: 250 / 300, width: 0.7, height: 1 },
  ],
  [
    'left edge far to the right',
    [5, 60],
    [500, 0],
    [200, 50, 50, 120],
    { left: 0.75, top: 50 / 300, width: 1, height: 170 / 300 },
  ],
  [
    'right edge far to the left',
    [85, 60],
    [-500, 0],
    [100, 50, 50, 120],
    { left: 0.25, top: 50 / 300, width: 0.5, height: 170 / 300 },
  ],
])(
  'keeps the box inside the picture and no smaller than its minimum size after a drag: %s',
  (_, [x, y], [dx, dy], seen, searched) => {
    const moved = drag(box, getTappedItem(box, x, y), dx, dy);
    const { left, top, width, height } = holdInside(moved, picture);
    expect([left, top, width, height]).toEqual(seen);
    const crop = toCrop(settle(moved, picture), picture);
    for (const edge of ['left', 'top', 'width', 'height'] as const) expect(crop[edge]).toBeCloseTo(searched[edge]);
  },
);
