import type { ReactNode } from 'react';

import { beginTap, isCovered, isMoving, isTapIgnored, onMovement, SECOND_TAP_ROOM } from './movement';

const capture = { capture: true };

// A mouse can't reach what is covered.
const begin = ({ pointerType, clientX, clientY }: PointerEvent) =>
  void beginTap(clientX, clientY, pointerType === 'mouse');
window.addEventListener('pointerdown', begin, capture);

function ignore(event: MouseEvent): void {
  if (!isTapIgnored()) return;
  event.preventDefault();
  event.stopImmediatePropagation();
}
// Fields take the focus with the first. A finger that scrolls causes neither.
window.addEventListener('mousedown', ignore, capture);
window.addEventListener('click', ignore, capture);

// No page scrolls by dragging a mouse: for it the place of the last press is covered, or all where nobody can mean what
// lies there. Journeys see that, and wait.
const cover = document.createElement('div');
let press: PointerEvent | undefined;
window.addEventListener('pointerup', (event) => (press = event), capture);
onMovement(() => {
  if (!isMoving()) cover.remove();
  else if (press?.pointerType !== 'touch' && (press || isCovered())) {
    const place = `left: ${press?.clientX}px; top: ${press?.clientY}px; translate: -50% -50%; padding: ${SECOND_TAP_ROOM}px`;
    // Above the windows, which lie over the app.
    cover.style.cssText = `position: fixed; z-index: 99999; ${isCovered() ? 'inset: 0' : place}`;
    document.body.append(cover);
  }
});

export const SecondTapFilter = ({ children }: { children: ReactNode }) => children;
