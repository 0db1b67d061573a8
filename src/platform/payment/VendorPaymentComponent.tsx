import {
  AdyenCheckout,
  type AdyenComponent,
  type AdyenError,
  type Configuration,
  type PaymentMethodData,
  useAdyenCheckout,
} from '@adyen/react-native';
import { Component, type ReactNode, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { AppRegistry } from 'react-native';

import { CLOSED_BY_CUSTOMER, type PaymentComponentProps, type PaymentError, type PaymentRequest } from './paymentTypes';
import { whenAppIsActive } from './whenAppIsActive';

const failure = (error: unknown): PaymentError => ({
  message: error instanceof Error ? error.message : String(error),
  errorCode: 'notStarted',
});

// On Android, the card form is an activity of its own, so React Native would stop all timers while the form is open. The
// library prevents this with a background task that the app must register. The library also ends the task.
AppRegistry.registerHeadlessTask('ADYEN_DROPIN_TASK', () => () => new Promise(() => undefined));

/** Android reports this message if the customer returns through the app's icon, because this closes the card form. */
const CLOSED_BY_ICON = 'DropIn result is null';

/**
 * Delay in milliseconds before a payment component opens. Android crashes if a view, such as an old toast, disappears at
 * the same moment. Also, the effect in which `AdyenCheckout` checks its configuration runs after the effect of `Opener`.
 */
const OPENING_DELAY = 100;

/** Payment methods that the customer confirms on a page of the provider. */
const PAGES = ['paypal', 'klarna_account'];

/** The vendor's payment component. Draws nothing here: its sheets lie over the app. */
export function VendorPaymentComponent({ ref, onSubmit, onComplete, onError }: PaymentComponentProps) {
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
        // `open.current` is set when the customer submits or closes the form. Before that, unmount the provider to
        // close the form. Don't call `hide` on a form that failed to open: on Android, the app would crash.
        if (open.current) open.current.hide(isSuccess);
        else setStarted(undefined);
      },
    }),
    [],
  );

  /**
   * Runs a callback only while this component is open. The vendor's library reports the events of all payment sheets to
   * every mounted component. A closed component must not pay with a card that was entered on another page.
   */
  const whileOpen = (tell: () => void) => {
    if (isOpen.current) tell();
  };
  const submit = (data: PaymentMethodData, component: AdyenComponent) => {
    // The customer confirms PayPal and Klarna on their own pages, so close the sheet. On Android the sheet would only
    // offer to cancel the payment, which isn't possible at this point.
    if (PAGES.includes(data.paymentMethod.type)) void whenAppIsActive().then(() => component.hide(true));
    else open.current = component;
    onSubmit({ ...data });
  };
  const fail = (error: AdyenError, component: AdyenComponent) => {
    const errorCode = error.message === CLOSED_BY_ICON ? CLOSED_BY_CUSTOMER : error.errorCode;
    if (errorCode === CLOSED_BY_CUSTOMER) open.current = component;
    onError({ ...error, errorCode });
  };

  if (!started) return null;
  const { id, request } = started;
  return (
    <RefusalGuard key={id} onRefused={(error) => onError(failure(error))}>
      <AdyenCheckout
        config={request.configuration as Configuration}
        paymentMethods={request.methods}
        onSubmit={(data, component) => whileOpen(() => submit(data, component))}
        onComplete={({ resultCode }) => whileOpen(() => onComplete?.(resultCode))}
        onError={(error, component) => whileOpen(() => fail(error, component))}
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

/** Opens a component. This is possible only inside the vendor's provider. */
function Opener({ name, onRefused }: OpenerProps) {
  const { start } = useAdyenCheckout();
  useEffect(() => {
    let isWanted = true;
    const open = async () => {
      await new Promise<void>((resolve) => setTimeout(resolve, OPENING_DELAY));
      await whenAppIsActive();
      if (isWanted) start(name);
    };
    open().catch(onRefused);
    return () => {
      isWanted = false;
    };
    // Each payment mounts a new `Opener`, so this effect must run only once.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, []);
  return null;
}

/**
 * Catches errors that the provider throws while rendering, for example for an invalid configuration. They would crash
 * the app.
 */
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
