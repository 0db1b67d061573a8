import { endDrag } from './dragEnd';

// A browser scrolls a row by finger and by wheel, but not by dragging a mouse. An ordinary mouse has no sideways wheel.

/** How far the mouse may move in a click. */
const CLICK_ROOM = 6;
/** The part of its width by which a row has to be dragged to turn to the next page. */
const PAGE_TURN = 0.2;
/** Longer than a smooth scroll takes. */
const SETTLE_MS = 1000;

interface Drag {
  row: HTMLElement;
  x: number;
  y: number;
  /** Where the row was. */
  left: number;
  /** Set once the mouse has left the room of a click. */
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

/** Scrolls a row with pages to the one that is meant. Pages come back into force once it is there. */
function settle(row: HTMLElement, from: number): void {
  const { style, scrollLeft, clientWidth } = row;
  style.scrollSnapType = '';
  if (getComputedStyle(row).scrollSnapType === 'none') return;
  // The browser knows where the pages are: it goes to the nearest one at once.
  row.scrollLeft = scrollLeft + Math.sign(scrollLeft - from) * (0.5 - PAGE_TURN) * clientWidth;
  const page = row.scrollLeft;
  style.scrollSnapType = 'none';
  row.scrollLeft = scrollLeft;
  // React Native Web has put a function of its own in the place of `scrollTo`.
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

function letGo(): void {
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
    // A context menu keeps the end of the press to itself.
    if (!event.buttons) {
      letGo();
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
    // Up and down belongs to the sheet that the row may lie in.
    if (!drag.isSideways) return;
    event.stopPropagation();
    row.scrollLeft = drag.left - right;
  },
  capture,
);

window.addEventListener('pointerup', letGo, capture);
window.addEventListener('pointercancel', letGo, capture);
// The browser would pick up a picture or a link and end the drag.
window.addEventListener('dragstart', (event) => drag && event.preventDefault(), capture);
