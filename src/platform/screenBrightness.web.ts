/** A page can't change the screen's brightness. */
export const brightenScreen = (): (() => void) => () => undefined;
