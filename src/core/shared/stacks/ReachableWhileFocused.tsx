import type { ReactElement } from 'react';

/** Phones need nothing more than what the library does for a screen behind a sheet. */
export const ReachableWhileFocused = ({ children }: { children: ReactElement }) => children;
