import type { ReactNode } from 'react';

// The browser's types of react-native-svg leave out that `Defs` has children (15.15).
declare module 'react-native-svg/lib/typescript/web/types' {
  interface BaseProps {
    children?: ReactNode;
  }
}
