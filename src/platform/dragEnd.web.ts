/** A browser takes the end of a drag with the mouse for a click on what was dragged. That click goes nowhere. */
export function endDrag(): void {
  const stop = (event: MouseEvent) => event.stopPropagation();
  window.addEventListener('click', stop, { capture: true });
  // It comes at once or not at all.
  setTimeout(() => window.removeEventListener('click', stop, { capture: true }));
}
