export type DropDownDirection = 'AUTO' | 'TOP' | 'DOWN';

export interface Frame {
  x: number;
  y: number;
  width: number;
  height: number;
}

const GAP = 4;
const EDGE = 16;
/** With at least this much room below the field, the list opens downwards, even if it must then scroll. */
const ENOUGH_ROOM = 200;

/**
 * Returns the position of the list. With `AUTO`, the list opens upwards if there is too little room below the field and
 * more room above.
 */
export function positionList(
  field: Frame,
  wantedHeight: number,
  windowHeight: number,
  direction: DropDownDirection,
): { top: number; left: number; width: number; maxHeight: number } {
  const roomBelow = windowHeight - EDGE - (field.y + field.height + GAP);
  const roomAbove = field.y - GAP - EDGE;
  const opensDown =
    direction === 'DOWN' ||
    (direction === 'AUTO' && (roomBelow >= Math.min(wantedHeight, ENOUGH_ROOM) || roomBelow >= roomAbove));
  const maxHeight = Math.max(Math.min(wantedHeight, opensDown ? roomBelow : roomAbove), 0);
  return {
    left: field.x,
    width: field.width,
    maxHeight,
    top: opensDown ? field.y + field.height + GAP : field.y - GAP - maxHeight,
  };
}
