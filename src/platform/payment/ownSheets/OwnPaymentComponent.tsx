import { useImperativeHandle, useRef, useState } from 'react';

import { CLOSED_BY_CUSTOMER, type PaymentComponentProps, type PaymentData, type PaymentRequest } from '../paymentTypes';
import { ApplePaySheet } from './ApplePaySheet';
import { type CardFields, CardSheet } from './CardSheet';

const NOTHING: CardFields = { number: '', expiry: '', holder: '' };

/**
 * Replaces the vendor's component in browsers, and on phones that use the local shop. Offers the same payment methods
 * and returns data in the same format.
 */
export function OwnPaymentComponent({ ref, onSubmit, onError }: PaymentComponentProps) {
  const [opened, setOpened] = useState<{ id: number; request: PaymentRequest }>();
  const [isBusy, setIsBusy] = useState(false);
  // Kept when the sheet closes, so that the customer needn't type everything again after a failed payment.
  const [typed, setTyped] = useState(NOTHING);
  /** Prevents a second payment if Enter is pressed again before `isBusy` has been rendered. */
  const isSubmitted = useRef(false);

  const submit = ({ configuration }: PaymentRequest, paymentMethod: PaymentData['paymentMethod']) => {
    if (isSubmitted.current) return;
    isSubmitted.current = true;
    setIsBusy(true);
    onSubmit({ paymentMethod, returnUrl: configuration.returnUrl });
  };

  useImperativeHandle(ref, () => ({
    start(request) {
      const { component, methods } = request;
      isSubmitted.current = false;
      const type = component === 'dropin' ? 'scheme' : component;
      if (!methods.paymentMethods.some((method) => method.type === type)) {
        onError({ message: `The shop doesn't offer "${type}".`, errorCode: 'notStarted' });
        return;
      }
      if (type === 'paypal' || type === 'klarna_account') {
        // No sheet is needed here: the customer confirms the payment on the provider's page.
        submit(request, { type });
        return;
      }
      setIsBusy(false);
      setOpened((last) => ({ id: (last?.id ?? 0) + 1, request }));
    },
    hide(isSuccess) {
      if (isSuccess) setTyped(NOTHING);
      setOpened(undefined);
      setIsBusy(false);
    },
  }));

  if (!opened) return null;
  const { id, request } = opened;
  const sheet = {
    request,
    isBusy,
    onSubmit: (method: PaymentData['paymentMethod']) => submit(request, method),
    onClose: () => onError({ message: 'The customer closed it.', errorCode: CLOSED_BY_CUSTOMER }),
  };
  if (request.component === 'applepay') return <ApplePaySheet key={id} {...sheet} />;
  return <CardSheet key={id} {...sheet} typed={typed} onType={setTyped} />;
}
