import { createContext, type ReactNode } from 'react';

import { localStorage } from '@/config/localStorage';

const storage = { localStorage };

export const StorageContext = createContext(storage);

export function StorageProvider({ children }: { children: ReactNode }) {
  return <StorageContext.Provider value={storage}>{children}</StorageContext.Provider>;
}
