import type { ReactElement } from 'react';

/** Does nothing on phones, where the navigation library already handles screens behind a sheet. */
export const ReachableWhileFocused = ({ children }: { children: ReactElement }) => children;
