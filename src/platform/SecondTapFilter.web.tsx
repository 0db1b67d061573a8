import type { ReactNode } from 'react';

import { beginTap, isMoving, isTapIgnored, onMovement, SECOND_TAP_ROOM } from './movement';

const capture = { capture: true };

window.addEventListener('pointerdown', ({ clientX, clientY }) => void beginTap(clientX, clientY), capture);

function ignore(event: MouseEvent): void {
  if (!isTapIgnored()) return;
  event.preventDefault();
  event.stopImmediatePropagation();
}
// Fields take the focus with the first. A finger that scrolls causes neither.
window.addEventListener('mousedown', ignore, capture);
window.addEventListener('click', ignore, capture);

// No page scrolls by dragging a mouse: for it the place of the last press is covered. Journeys see that, and wait.
const cover = document.createElement('div');
let press: PointerEvent | undefined;
window.addEventListener('pointerup', (event) => (press = event), capture);
onMovement(() => {
  if (!isMoving()) cover.remove();
  else if (press?.pointerType === 'mouse' && !cover.isConnected) {
    const place = `left: ${press.clientX}px; top: ${press.clientY}px; translate: -50% -50%`;
    cover.style.cssText = `position: fixed; z-index: 9999; padding: ${SECOND_TAP_ROOM}px; ${place}`;
    document.body.append(cover);
  }
});

export const SecondTapFilter = ({ children }: { children: ReactNode }) => children;
