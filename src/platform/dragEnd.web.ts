/** Blocks the click that a browser sends to an element after dragging it with the mouse. */
export function endDrag(): void {
  // Block only mouse clicks. Clicks by keyboard, which have `detail` 0, aren't caused by the drag.
  const stop = (event: MouseEvent) => event.detail > 0 && event.stopPropagation();
  window.addEventListener('click', stop, { capture: true });
  // The browser sends the click immediately or not at all. Don't block any later clicks.
  setTimeout(() => window.removeEventListener('click', stop, { capture: true }));
}
