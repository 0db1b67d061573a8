import { endDrag } from './dragEnd';

// Browsers scroll a row by finger and by wheel, but not by dragging with a mouse. Most mice have no horizontal wheel.

/** How far the mouse may move during a click. */
const CLICK_ROOM = 6;
/** How far a row must be dragged to turn to the next page, as a fraction of its width. */
const PAGE_TURN = 0.2;
/** Longer than a smooth scroll takes. */
const SETTLE_MS = 1000;

interface Drag {
  row: HTMLElement;
  x: number;
  y: number;
  /** The row's scroll position before the drag. */
  left: number;
  /** Whether the drag is horizontal. Undefined until the mouse has moved further than in a click. */
  isSideways?: boolean;
}

let drag: Drag | undefined;
let endSettling: (() => void) | undefined;

function rowAround(target: EventTarget | null): HTMLElement | undefined {
  for (let element = target as HTMLElement | null; element; element = element.parentElement) {
    if (/^(INPUT|TEXTAREA|SELECT)$/.test(element.tagName)) return undefined;
    const isWider = element.scrollWidth > element.clientWidth + 1;
    if (isWider && /auto|scroll/.test(getComputedStyle(element).overflowX)) return element;
  }
  return undefined;
}

/**
 * Ends a drag. If the row snaps to pages, scrolls it smoothly to a whole page. Snapping stays off until the row has
 * stopped.
 */
function settle(row: HTMLElement, from: number): void {
  const { style, scrollLeft, clientWidth } = row;
  style.scrollSnapType = '';
  if (getComputedStyle(row).scrollSnapType === 'none') return;
  // While snapping is on, setting `scrollLeft` moves the row to the nearest page immediately. Read the position of this
  // page, then scroll there smoothly.
  row.scrollLeft = scrollLeft + Math.sign(scrollLeft - from) * (0.5 - PAGE_TURN) * clientWidth;
  const page = row.scrollLeft;
  style.scrollSnapType = 'none';
  row.scrollLeft = scrollLeft;
  // Don't use `scrollTo`: React Native Web replaces it with a function that takes other arguments.
  row.scrollBy({ left: page - scrollLeft, behavior: 'smooth' });

  const end = () => {
    clearTimeout(latest);
    row.removeEventListener('scrollend', end);
    endSettling = undefined;
    style.scrollSnapType = '';
  };
  const latest = setTimeout(end, SETTLE_MS);
  row.addEventListener('scrollend', end);
  endSettling = end;
}

function releaseRow(): void {
  if (drag?.isSideways !== undefined) endDrag();
  if (drag?.isSideways) settle(drag.row, drag.left);
  drag = undefined;
}

const capture = { capture: true };

window.addEventListener(
  'pointerdown',
  ({ pointerType, button, target, clientX: x, clientY: y }) => {
    const row = pointerType === 'mouse' && button === 0 ? rowAround(target) : undefined;
    drag = row && { row, x, y, left: 0 };
  },
  capture,
);

window.addEventListener(
  'pointermove',
  (event) => {
    if (!drag || event.pointerType !== 'mouse') return;
    // The button was released without a `pointerup` event. This happens if a context menu was opened.
    if (!event.buttons) {
      releaseRow();
      return;
    }
    const { row, x, y } = drag;
    const [right, down] = [event.clientX - x, event.clientY - y];
    if (drag.isSideways === undefined) {
      if (Math.hypot(right, down) <= CLICK_ROOM) return;
      drag.isSideways = Math.abs(right) > Math.abs(down);
      if (drag.isSideways) {
        drag.left = row.scrollLeft;
        endSettling?.();
        row.style.scrollSnapType = 'none';
      }
    }
    // A vertical drag moves the sheet that contains the row.
    if (!drag.isSideways) return;
    event.stopPropagation();
    row.scrollLeft = drag.left - right;
  },
  capture,
);

window.addEventListener('pointerup', releaseRow, capture);
window.addEventListener('pointercancel', releaseRow, capture);
// Prevents the browser from starting its own drag of a picture or a link, which would end this drag.
window.addEventListener('dragstart', (event) => drag && event.preventDefault(), capture);
