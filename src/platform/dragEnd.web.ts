/** Blocks the click that a browser sends to an element after dragging it with the mouse. */
export function endDrag(): void {
  // Don't block keyboard clicks (their `detail` is 0). On a busy page, a keyboard click may arrive before the mouse
  // click.
  const stop = (event: MouseEvent) => event.detail > 0 && event.stopPropagation();
  window.addEventListener('click', stop, { capture: true });
  // The browser sends the click immediately or not at all.
  setTimeout(() => window.removeEventListener('click', stop, { capture: true }));
}
