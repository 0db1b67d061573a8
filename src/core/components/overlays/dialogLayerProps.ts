import type { ReactNode } from 'react';

export interface DialogLayerProps {
  children?: ReactNode;
  /** Called for Android's back key, the escape key in browsers, and the escape gesture of an iPhone's screen reader. */
  onRequestClose: () => void;
}
