import { createContext } from 'react';

import { DEVICE_HEIGHT } from '@/constants/device';

/** Pictures load only within this distance from the top of the page. */
export const PreloadDistanceContext = createContext(Infinity);

/** True if the surrounding panel starts within `PreloadDistanceContext`, so that its pictures may load. */
export const IsInReachContext = createContext(true);

export const INITIAL_PRELOAD_DISTANCE = DEVICE_HEIGHT * 2;

/** Returns the new reach for a scroll position. It grows in large steps, so that scrolling causes few re-renders. */
export const preloadDistanceAt = (reach: number, offset: number): number =>
  offset + DEVICE_HEIGHT * 2 > reach ? offset + DEVICE_HEIGHT * 3.5 : reach;
