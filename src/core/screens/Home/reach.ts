import { createContext } from 'react';

import { DEVICE_HEIGHT } from '@/constants/device';

/** How far the pictures of the page may be loaded, counted from its top. */
export const ReachContext = createContext(Infinity);

/** Whether the panel that holds a picture lies within the reach. */
export const InReachContext = createContext(true);

export const FIRST_REACH = DEVICE_HEIGHT * 2;

/** Grows in long steps, so that scrolling hardly ever draws anything anew. */
export const reachAt = (reach: number, offset: number): number =>
  offset + DEVICE_HEIGHT * 2 > reach ? offset + DEVICE_HEIGHT * 3.5 : reach;
