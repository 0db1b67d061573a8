import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useStore } from 'react-redux';

import { useActivityIndicator } from '@/core/components/feedback/ActivityIndicatorProvider';
import { useToast } from '@/core/components/feedback/ToastProvider';
import { mergedTranslator } from '@/localisation';
import { handlePaymentAction, hidePaymentAction } from '@/platform/payment/paymentActions';
import { PaymentComponent } from '@/platform/payment/PaymentComponent';
import type { PaymentAction, PaymentData, PaymentError, PaymentHandle } from '@/platform/payment/paymentTypes';
import { LogService } from '@/runtime/LogService';
import { type RootState, useAppDispatch, useAppSelector } from '@/store';
import {
  clearPaymentErrorState,
  giveUpPayment,
  payWithComponent,
  returnFromPaymentPage,
  selectIsPlacingOrder,
  toggleAdyenCreditCardPanel,
} from '@/store/checkout';
import { fetchPaymentInstruments } from '@/store/profile/paymentInstruments';
import { ToastType } from '@/store/toasts';

import { componentRequest } from './componentRequest';

/** Opens the payment component when the dock asks for it, and turns what it submits into an order. */
export function PaymentRunner() {
  const dispatch = useAppDispatch();
  const { getState } = useStore<RootState>();
  const { addToast } = useToast();
  const { setActivityIndicator } = useActivityIndicator();
  const isFocused = useIsFocused();
  const isAsked = useAppSelector(({ checkoutSlice }) => checkoutSlice.displayAdyenCreditCard);
  const stage = useAppSelector(({ checkoutSlice }) => checkoutSlice.stage);
  const error = useAppSelector(({ checkoutSlice }) => checkoutSlice.error);
  const isPlacing = useAppSelector(selectIsPlacingOrder);
  const component = useRef<PaymentHandle>(null);
  const isOpen = useRef(false);

  const tell = (message: string) =>
    addToast({ message, type: ToastType.DEFAULT, showToast: true, toastId: `cartErrorToast - ${message}` });

  const open = useEffectEvent(() => {
    // A step that lies under another screen must not order.
    if (!isFocused) return;
    dispatch(toggleAdyenCreditCardPanel(false));
    const method = getState().checkoutSlice.checkoutPaymentMethod;
    // A second press must not open a second one.
    if (!method || isOpen.current) return;
    isOpen.current = true;
    component.current?.start(componentRequest(getState(), method));
  });
  useEffect(() => {
    if (isAsked) open();
  }, [isAsked]);

  const close = (isSuccess: boolean) => {
    isOpen.current = false;
    component.current?.hide(isSuccess);
  };

  const redirect = async (action: PaymentAction) => {
    const method = getState().checkoutSlice.checkoutPaymentMethod ?? 'KLARNA_PAYMENTS';
    const { configuration } = componentRequest(getState(), method);
    try {
      const result = await handlePaymentAction(action, configuration);
      // On some phones the link back to the app ends here.
      if (result) await dispatch(returnFromPaymentPage(result));
    } catch (failure) {
      LogService.error('CheckoutAdyen', 'The payment page brought no result', failure);
      await dispatch(giveUpPayment());
    }
  };

  const submit = async (data: PaymentData) => {
    const outcome = await dispatch(payWithComponent(data));
    if (outcome.state === 'busy') return;
    if (outcome.state === 'redirect') await redirect(outcome.action);
    close(getState().checkoutSlice.stage === 'placed');
  };

  const fail = (failure: PaymentError) => {
    close(false);
    LogService.error('CheckoutAdyen', 'Error in Adyen Component', failure);
    if (failure.errorCode === 'notStarted') tell(mergedTranslator.t('generalErrors.default'));
  };

  useEffect(() => {
    if (stage === 'placed' || stage === 'none') hidePaymentAction(stage === 'placed');
  }, [stage]);

  useEffect(() => {
    setActivityIndicator(isPlacing);
    return () => setActivityIndicator(false);
  }, [isPlacing, setActivityIndicator]);

  const tellError = useEffectEvent((message: string) => {
    tell(message);
    dispatch(clearPaymentErrorState());
  });
  useEffect(() => {
    if (error) tellError(error);
  }, [error]);

  useEffect(() => {
    void dispatch(fetchPaymentInstruments());
    return () => {
      dispatch(toggleAdyenCreditCardPanel(false));
      void dispatch(giveUpPayment());
    };
  }, [dispatch]);

  return <PaymentComponent ref={component} onSubmit={(data) => void submit(data)} onError={fail} />;
}
