import { createContext, type ReactNode, useCallback, useContext, useMemo, useRef, useState } from 'react';

import type { ToastPosition, ToastType } from '@/store/toasts';

import { ViewToast } from './ViewToast';

/** One toast that a screen raises for the outcome of what it did itself. */
export interface ToastRequest {
  message: string;
  type?: ToastType;
  /** False keeps it out of sight. */
  showToast?: boolean;
  /** The handle for removing it. Two toasts may share it. */
  toastId: string;
  /** Milliseconds until it goes by itself: 3000 unless given, never with 0. */
  duration?: number;
  position?: ToastPosition;
}

interface ToastOperations {
  addToast: (request: ToastRequest) => void;
  removeToast: (toastId: string) => void;
}

const ToastContext = createContext<ToastOperations>({ addToast: () => {}, removeToast: () => {} });

/** `addToast` and `removeToast` of the app. Outside the provider they do nothing. */
export const useToast = (): ToastOperations => useContext(ToastContext);

export function ToastProvider({ children }: { children?: ReactNode }) {
  const [toasts, setToasts] = useState<{ key: number; request: ToastRequest }[]>([]);
  const lastKey = useRef(0);

  const addToast = useCallback((request: ToastRequest) => {
    const key = ++lastKey.current;
    setToasts((shown) => [...shown, { key, request }]);
  }, []);
  const removeToast = useCallback((toastId: string) => {
    setToasts((shown) => shown.filter(({ request }) => request.toastId !== toastId));
  }, []);
  // By its key, since a newer toast with the same id has its own time.
  const expire = (expired: number) => setToasts((shown) => shown.filter(({ key }) => key !== expired));
  const operations = useMemo(() => ({ addToast, removeToast }), [addToast, removeToast]);

  return (
    <ToastContext.Provider value={operations}>
      {children}
      {toasts.map(({ key, request }) => (
        <ViewToast key={key} {...request} removeToast={removeToast} onExpire={() => expire(key)} />
      ))}
    </ToastContext.Provider>
  );
}
