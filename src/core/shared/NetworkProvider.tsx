import { createContext, type ReactNode, useEffect, useRef, useState } from 'react';

import { onConnectionChange } from '@/platform/connectivity';

/** Whether the device is online, as it reports it. Without a provider a view takes it to be. */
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
