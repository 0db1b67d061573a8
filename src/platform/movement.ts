import { useLayoutEffect, useSyncExternalStore } from 'react';

import { timeSince } from './clock';

/** The maximum time and distance between the taps of an accidental double tap. */
const SECOND_TAP_MS = 350;
export const SECOND_TAP_ROOM = 40;
/** How far a finger may move during a tap. Phones start to scroll after 8 to 10 points. */
const TAP_MOVE_ROOM = 6;
/**
 * A window that opens within this time after a tap counts as opened by the tap. A later window has opened by itself.
 */
const PROMPT_MS = 700;

let end: ReturnType<typeof setTimeout> | undefined;
let isAllBlocked = false;
let lastTap = { x: 0, y: 0, time: 0, start: 0, isQuick: false, isIgnored: false };

/**
 * What views on phones and elements in browsers have in common. If a text or an icon is touched, `SecondTapFilter` passes
 * the view around the text or icon, which is usually the button: a tap can move or replace the content of a button.
 */
export interface TappedView {
  parentElement: TappedView | null;
  getBoundingClientRect(): Readonly<Record<'left' | 'right' | 'top' | 'bottom' | 'width', number>>;
}
let tapped: { view: TappedView; place: ReturnType<TappedView['getBoundingClientRect']> } | undefined;

const listeners = new Set<() => void>();
const tell = () => listeners.forEach((listener) => listener());

function moveFor(milliseconds: number, blocksAll: boolean): void {
  isAllBlocked = blocksAll;
  clearTimeout(end);
  end = setTimeout(() => {
    end = undefined;
    isAllBlocked = false;
    tell();
  }, milliseconds);
  tell();
}

/**
 * For a moment, ignores taps at the position of the last tap. Drags and taps elsewhere still work. `beginTap` already
 * ignores a quick second tap if the first one has changed what is at its position. Call this function only if the second
 * tap would hit the same control but must not count, or if something starts to slide.
 */
export const ignoreSecondTaps = (): void => moveFor(SECOND_TAP_MS, false);

/**
 * Blocks all touches between the rendering of a new screen and the start of its transition. During this time, touches
 * would hit the old screen. Call `ignoreSecondTaps` when the transition starts: this ends the block. Otherwise, the
 * block ends after a second.
 */
export const blockTouches = (): void => moveFor(1000, true);

/** Whether a screen or window is opening or closing. During such a movement, accidental taps are ignored. */
export const isMoving = (): boolean => end !== undefined;

/** Calls the listener when the result of `isMoving` or `areTouchesBlocked` may have changed. */
export function onMovement(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/**
 * Returns whether all touches are ignored, because the content under the finger is about to change or has just changed.
 */
export const areTouchesBlocked = (): boolean => isAllBlocked;
export const useAreTouchesBlocked = (): boolean => useSyncExternalStore(onMovement, areTouchesBlocked);

const isWithin = (view: TappedView | null, outer: TappedView): boolean =>
  view !== null && (view === outer || isWithin(view.parentElement, outer));

/** Returns whether the last tapped view has moved, has disappeared, or is now covered by the given view. */
function hasChanged(next: TappedView): boolean {
  if (!tapped || isWithin(next, tapped.view)) return false;
  const { view, place } = tapped;
  const now = view.getBoundingClientRect();
  // A removed view has no size.
  if (now.left !== place.left || now.top !== place.top || now.width !== place.width) return true;
  if (isWithin(view, next)) return false;
  const { left, right, top, bottom } = next.getBoundingClientRect();
  return left <= lastTap.x && lastTap.x <= right && top <= lastTap.y && lastTap.y <= bottom;
}

/**
 * Registers the start of a touch on a view. Returns true if the touch must not count as a tap. With `isMeant`, the touch
 * always counts. `time` is the event's own timestamp: a slow device may handle the event much later.
 */
export function beginTap(x: number, y: number, time: number, view: TappedView, isMeant = false): boolean {
  const isNear = Math.hypot(x - lastTap.x, y - lastTap.y) < SECOND_TAP_ROOM;
  // While the app is frozen, customers tap again later than for a double tap. Both taps are then handled at once.
  const pause = Math.min(time - lastTap.time, timeSince(lastTap.start));
  const isQuick = isNear && pause < SECOND_TAP_MS;
  const isSecond = (isNear && isMoving()) || (isQuick && hasChanged(view));
  const isIgnored = !isMeant && (isAllBlocked || isSecond);
  lastTap = { x, y, time, start: Date.now(), isQuick, isIgnored };
  // After an ignored tap, keep the previous view: a third quick tap is accidental, too.
  if (!isIgnored) tapped = { view, place: view.getBoundingClientRect() };
  return isIgnored;
}

/**
 * Registers that a finger or the mouse has moved. Forgets the tapped view if the touch becomes a scroll: the scroll moves
 * this view, so the next tap would be ignored.
 */
export function moveTap(x: number, y: number): void {
  if (Math.hypot(x - lastTap.x, y - lastTap.y) > TAP_MOVE_ROOM) tapped = undefined;
}

/**
 * Registers the view on which a touch has ended. A quick second tap doesn't count if the page has changed while the
 * finger was down.
 */
export function endTap(view: TappedView): void {
  if (lastTap.isQuick && hasChanged(view)) lastTap.isIgnored = true;
}

/** Returns whether to ignore the current tap. For components whose taps bypass `SecondTapFilter`. */
export const isTapIgnored = (): boolean => lastTap.isIgnored && timeSince(lastTap.start) < 1000;

let openWindows = 0;
/** Returns whether a window is open over the screens, such as a sheet or a question. */
export const isWindowOpen = (): boolean => openWindows > 0;

/**
 * Ignores accidental taps when a window over the screens opens, changes or closes. `shown` is whether the window is
 * open, or what it shows.
 */
export function useWindowMovement(shown: boolean | string): void {
  useLayoutEffect(() => {
    if (!shown) return undefined;
    openWindows += 1;
    moveFor(SECOND_TAP_MS, timeSince(lastTap.start) > PROMPT_MS);
    return () => {
      openWindows -= 1;
      // If the closing animation has already called `ignoreSecondTaps`, don't extend the time.
      if (!isMoving()) ignoreSecondTaps();
    };
  }, [shown]);
}
