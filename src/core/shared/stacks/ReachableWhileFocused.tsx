import type { ReactElement } from 'react';

/** Does nothing on phones: the navigation library already hides screens behind a sheet from screen readers. */
export const ReachableWhileFocused = ({ children }: { children: ReactElement }) => children;
