// Paying for the bag. How the payment step does it:
//
// 1. It keeps the choice: `updateCheckoutPaymentMethod('CREDIT_CARD')`, null for none. Gift cards are put on
//    and off with `applyGiftCardBalance`, `removeGiftCard`; `checkoutSlice.giftCardCheck` tells how that went.
//    What is left to pay is `selectOrderTotal`; `selectIsCovered` when that is nothing.
// 2. The button of the dock asks for the payment component with `toggleAdyenCreditCardPanel(true)`; the step
//    opens it with `paymentMethods` and lowers the flag. When gift cards pay for everything there is
//    no component: the button dispatches `placeOrderWithGiftCard()`.
// 3. What the component submits goes into the order, together with the bill that it was opened for (`selectBill`):
//    nothing else is ordered or charged. The component waits for the outcome:
//
//      const outcome = await dispatch(payWithComponent(paymentData, bill));
//
//      'placed'    paid, and the confirmation is open: close the component as successful.
//      'refused'   nothing is ordered or charged: close it as failed. The reason is in `checkoutSlice.error`
//                  for a toast; `clearPaymentErrorState()` afterwards.
//      'redirect'  Klarna or PayPal: let the component run `outcome.action`, inside `outsideFlow`. The customer
//                  comes back by a link, which ends the order by itself (`returnFromPaymentPage`); the stage is
//                  no longer 'redirected' then. When the component can't run the action, when the customer closes
//                  it, and when the step closes: `giveUpPayment()`. It does nothing once the order has ended, and
//                  answers whether it has cancelled one: nothing else may be told as cancelled.
//      'unknown'   an answer got lost, and nobody knows yet whether it is paid: close the component, and tell neither
//                  success nor failure. The dock says so, and confirmation or refusal follow by themselves.
//      'busy'      a second press: do nothing.
//
// While `selectIsPlacingOrder`, the overlay is up. The confirmation shows `selectPlacedOrder` and dispatches
// `clearOrderState()` when it closes, by whichever way.

export { type Bill, isSameBill } from './bill';
export { ConfigureSignifydSDK } from './deviceProfile';
export {
  applyGiftCardBalance,
  fetchGiftCardBalance,
  removeGiftCard,
  removeGiftCards,
  removeOldGiftCards,
  selectAreGiftCardsRefused,
} from './giftCards';
export {
  giveUpPayment,
  clearOrderState,
  type PaymentOutcome,
  payWithComponent,
  placeOrderWithGiftCard,
  returnFromPaymentPage,
} from './paying';
export {
  isOrderOpen,
  selectAppliedGiftCards,
  selectAreGoodsPaid,
  selectBill,
  paymentMethods,
  selectGiftCardsAmount,
  selectIsCovered,
  selectIsOutcomeUnknown,
  selectIsPlacingOrder,
  selectIsSentElsewhere,
  selectOrderTotal,
  selectPlacedOrder,
} from './selectors';
export { findBagAgain, giveUpOrder, settleOrder, textOf } from './openOrder';
export { askToSignInAgain } from './sessionEnd';
export {
  clearPaymentErrorState,
  resetGiftCardCheck,
  toggleAdyenCreditCardPanel,
  updateCheckoutPaymentMethod,
} from './slice';
export { leaveStoreSearch, selectIsSearchingStores, setSelectedBopisStore } from './choices';
export { fetchStoresAvailabilityBOPIS, inPickupOrder, selectIsPickupOutdated, toPickupChoice } from './pickup';
export {
  handleSetShippingAddress,
  handleValidateShippingScreen,
  selectChosenMethod,
  selectOfferedMethods,
  setShippingMethod,
} from './shipping';
