import { AdyenCheckout, type AdyenComponent, type Configuration, useAdyenCheckout } from '@adyen/react-native';
import { Component, type ReactNode, useEffect, useImperativeHandle, useRef, useState } from 'react';

import type { PaymentComponentProps, PaymentError, PaymentRequest } from './paymentTypes';

const failure = (error: unknown): PaymentError => ({
  message: error instanceof Error ? error.message : String(error),
  errorCode: 'notStarted',
});

/** The vendor's payment component. It draws nothing here: its sheets lie over the app. */
export function PaymentComponent({ ref, onSubmit, onComplete, onError }: PaymentComponentProps) {
  const [started, setStarted] = useState<{ id: number; request: PaymentRequest }>();
  const open = useRef<AdyenComponent>(undefined);
  const isOpen = useRef(false);

  useImperativeHandle(
    ref,
    () => ({
      start(request) {
        open.current = undefined;
        isOpen.current = true;
        setStarted((last) => ({ id: (last?.id ?? 0) + 1, request }));
      },
      hide(isSuccess) {
        isOpen.current = false;
        // The component comes with its first callback. Until then only unmounting its provider closes it.
        if (open.current) open.current.hide(isSuccess);
        else setStarted(undefined);
      },
    }),
    [],
  );

  /** Every provider gets the callbacks of every sheet: a closed one must not pay with a card from another page. */
  const whileOpen = (component: AdyenComponent, tell: () => void) => {
    if (!isOpen.current) return;
    open.current = component;
    tell();
  };

  if (!started) return null;
  const { id, request } = started;
  return (
    <RefusalGuard key={id} onRefused={(error) => onError(failure(error))}>
      <AdyenCheckout
        config={request.configuration as Configuration}
        paymentMethods={request.methods}
        onSubmit={(data, component) => whileOpen(component, () => onSubmit({ ...data }))}
        onComplete={({ resultCode }, component) => whileOpen(component, () => onComplete?.(resultCode))}
        onError={(error, component) => whileOpen(component, () => onError(error))}
      >
        <Opener name={request.component} onRefused={(error) => onError(failure(error))} />
      </AdyenCheckout>
    </RefusalGuard>
  );
}

interface OpenerProps {
  name: string;
  onRefused: (error: unknown) => void;
}

/** Only inside the vendor's provider can a component be opened. */
function Opener({ name, onRefused }: OpenerProps) {
  const { start } = useAdyenCheckout();
  useEffect(() => {
    // The provider checks its configuration in an effect too, which runs after this one.
    const opening = setTimeout(() => {
      try {
        start(name);
      } catch (error) {
        onRefused(error);
      }
    });
    return () => clearTimeout(opening);
    // Each payment mounts a new one.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, []);
  return null;
}

/** The provider throws while it renders when it doesn't like its configuration; that must not end the app. */
class RefusalGuard extends Component<{ onRefused: (error: unknown) => void; children: ReactNode }> {
  state = { isRefused: false };

  static getDerivedStateFromError = () => ({ isRefused: true });

  componentDidCatch(error: unknown) {
    this.props.onRefused(error);
  }

  render() {
    return this.state.isRefused ? null : this.props.children;
  }
}
