import { createContext, type ReactNode, useEffect, useRef, useState } from 'react';

import { onConnectionChange } from '@/platform/connectivity';

/** Whether the device reports a network connection. Without a provider, components assume a connection. */
export const NetworkContext = createContext({ isConnected: true });

interface Props {
  children: ReactNode;
  onChange?: (isConnected: boolean) => void;
}

export function NetworkProvider({ children, onChange }: Props) {
  const [network, setNetwork] = useState({ isConnected: true });
  const report = useRef(onChange);

  useEffect(() => {
    report.current = onChange;
  }, [onChange]);

  useEffect(
    () =>
      onConnectionChange((isConnected) => {
        setNetwork({ isConnected });
        report.current?.(isConnected);
      }),
    [],
  );

  return <NetworkContext.Provider value={network}>{children}</NetworkContext.Provider>;
}
