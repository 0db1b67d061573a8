import type { ReactNode } from 'react';

export interface DialogLayerProps {
  children?: ReactNode;
  /** The back key or, in a browser, the escape key. */
  onRequestClose: () => void;
}
