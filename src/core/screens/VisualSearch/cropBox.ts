import type { PicturePoint, SyteCrop } from '@/domain/visualSearch';

/** Positions and sizes in this file are in layout units, from the top left corner of the frame around the picture. */
export interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

type Size = Pick<Box, 'width' | 'height'>;

/** Minimum width and height of the box. */
const LEAST_SIDE = 50;

/** Returns the position of a picture that is fitted into its frame, or null until both sizes are known. */
export function getImageBounds(frame: Size, picture: Size): Box | null {
  const scale = Math.min(frame.width / picture.width, frame.height / picture.height);
  if (!(scale > 0 && Number.isFinite(scale))) return null;
  const width = picture.width * scale;
  const height = picture.height * scale;
  return { left: (frame.width - width) / 2, top: (frame.height - height) / 2, width, height };
}

export const placeOf = ([x, y]: PicturePoint, picture: Box) => ({
  left: picture.left + x * picture.width,
  top: picture.top + y * picture.height,
});

export const getSelectedProductStyle = (start: PicturePoint, end: PicturePoint, picture: Box): Box => ({
  ...placeOf(start, picture),
  width: (end[0] - start[0]) * picture.width,
  height: (end[1] - start[1]) * picture.height,
});

/** What a drag moves. -1: the left or top edge. 1: the right or bottom edge. Both 0: the whole box. */
export interface Grip {
  x: -1 | 0 | 1;
  y: -1 | 0 | 1;
}

/**
 * Returns what a drag moves if it starts at x, y. This position is measured from the top left corner of the box. The
 * box is divided into nine equal cells: the outer cells move edges, the middle cell moves the whole box.
 */
export function getTappedItem({ width, height }: Size, x: number, y: number): Grip {
  'worklet';
  // Truncate, so that touches slightly left of or above the box belong to the first cells.
  const column = Math.trunc((x * 3) / width) - 1;
  const row = Math.trunc((y * 3) / height) - 1;
  const isInside = Math.abs(column) <= 1 && Math.abs(row) <= 1;
  return isInside ? ({ x: column, y: row } as Grip) : { x: 1, y: 1 };
}

export function drag({ left, top, width, height }: Box, { x, y }: Grip, dx: number, dy: number): Box {
  'worklet';
  if (!x && !y) return { left: left + dx, top: top + dy, width, height };
  return {
    left: x < 0 ? left + dx : left,
    top: y < 0 ? top + dy : top,
    width: width + x * dx,
    height: height + y * dy,
  };
}

/** Keeps the left or top edge inside the picture, with room for the minimum size. */
function holdStart(start: number, edge: number, length: number): number {
  'worklet';
  return Math.max(edge, Math.min(start, edge + length - LEAST_SIDE));
}

/**
 * Returns the position and size for drawing the box. The box can't cross the picture's left or top edge. The part
 * beyond the right or bottom edge is cut off.
 */
export function holdInside(box: Box, picture: Box): Box {
  'worklet';
  const left = holdStart(box.left, picture.left, picture.width);
  const top = holdStart(box.top, picture.top, picture.height);
  return {
    left,
    top,
    width: Math.max(LEAST_SIDE, Math.min(box.width, picture.left + picture.width - left)),
    height: Math.max(LEAST_SIDE, Math.min(box.height, picture.top + picture.height - top)),
  };
}

/**
 * Returns the box to store after a drag. A box that is moved beyond the right or bottom edge keeps its size, and is
 * completely visible again when it is moved back.
 */
export function settle(box: Box, picture: Box): Box {
  'worklet';
  return {
    left: holdStart(box.left, picture.left, picture.width),
    top: holdStart(box.top, picture.top, picture.height),
    width: Math.max(LEAST_SIDE, Math.min(box.width, picture.left + picture.width)),
    height: Math.max(LEAST_SIDE, Math.min(box.height, picture.top + picture.height)),
  };
}

export function toCrop(box: Box, picture: Box): SyteCrop {
  'worklet';
  const left = (box.left - picture.left) / picture.width;
  const top = (box.top - picture.top) / picture.height;
  return {
    left,
    top,
    width: Math.min(1, left + box.width / picture.width),
    height: Math.min(1, top + box.height / picture.height),
  };
}
