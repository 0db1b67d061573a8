/** To be called when something that was dragged is let go. Only browsers need it. */
export const endDrag = (): void => undefined;
