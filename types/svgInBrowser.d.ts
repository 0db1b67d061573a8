import type { ReactNode } from 'react';

// react-native-svg's types for browsers don't allow children in `Defs` (15.15).
declare module 'react-native-svg/lib/typescript/web/types' {
  interface BaseProps {
    children?: ReactNode;
  }
}
