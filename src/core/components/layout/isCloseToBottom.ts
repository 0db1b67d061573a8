export const PADDING_TO_BOTTOM = 200;

/** Whether a list is scrolled near its end. */
export function isCloseToBottom(scrollOffset: number, visibleHeight: number, contentHeight: number): boolean {
  return scrollOffset + visibleHeight >= contentHeight - PADDING_TO_BOTTOM;
}
