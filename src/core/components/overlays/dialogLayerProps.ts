import type { ReactNode } from 'react';

export interface DialogLayerProps {
  children?: ReactNode;
  /** Called for the back key or, in browsers, the escape key. */
  onRequestClose: () => void;
}
