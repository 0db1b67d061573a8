/** Call this function when a dragged element is released. Only browsers need it. */
export const endDrag = (): void => undefined;
