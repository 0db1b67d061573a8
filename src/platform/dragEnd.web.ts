/** A browser takes the end of a drag with the mouse for a click on what was dragged. That click goes nowhere. */
export function endDrag(): void {
  // A key's click has no count: while the page is busy the next one may come first.
  const stop = (event: MouseEvent) => event.detail > 0 && event.stopPropagation();
  window.addEventListener('click', stop, { capture: true });
  // It comes at once or not at all.
  setTimeout(() => window.removeEventListener('click', stop, { capture: true }));
}
