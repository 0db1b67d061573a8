// Payment of the bag. The payment step works as follows:
//
// 1. The customer chooses a payment method: `updateCheckoutPaymentMethod('CREDIT_CARD')`, or null for none.
//    `applyGiftCardBalance` and `removeGiftCard` change the gift cards. `checkoutSlice.giftCardCheck` shows whether the
//    last gift card was applied.
//    `selectOrderTotal` is the remaining amount. `selectIsCovered` is true if nothing remains.
// 2. The pay button calls `toggleAdyenCreditCardPanel(true)`. The step then opens the payment component with
//    `paymentMethods` and resets the flag. If gift cards cover the total, the payment component isn't needed: the
//    button dispatches `placeOrderWithGiftCard()`.
// 3. The component submits its data. Pass the data on with the bill for which the component was opened (`selectBill`).
//    If the bag differs from this bill, nothing is charged. The component waits for the outcome:
//
//      const outcome = await dispatch(payWithComponent(paymentData, bill));
//
//      'placed'    The order is paid, and the confirmation is open. Close the component as successful.
//      'refused'   The order failed. Close the component as failed. If `checkoutSlice.error` is set, nothing is charged:
//                  show the error as a toast, then call `clearPaymentErrorState()`. If the error is null, a toast is
//                  already visible, because the payment step is closed or the session has ended.
//      'redirect'  The customer pays at Klarna or PayPal. Let the component run `outcome.action`
//                  (`handlePaymentAction`). The customer returns through a link, which settles the order
//                  (`returnFromPaymentPage`). Call `giveUpPayment()` if the component can't run the action, if the
//                  customer closes the component, and when the payment step closes. Pass `isStaying: true` if this step
//                  stays open: the customer then keeps the gift cards. Show the message with which
//                  `giveUpPayment()` resolves. If there is none, the order may be paid.
//      'unknown'   A response was lost, and it is unknown whether the order is paid. Close the component without a
//                  success or failure message. The app shows the outcome as soon as it is known.
//      'busy'      The button was pressed twice. Do nothing.
//
// The overlay is visible while `selectIsPlacingOrder` is true. The confirmation shows `selectPlacedOrder`. It must
// dispatch `clearOrderState()` whenever it closes.

export { type Bill, isSameBill, piecesOf } from './bill';
export { ConfigureSignifydSDK } from './deviceProfile';
export {
  applyGiftCardBalance,
  fetchGiftCardBalance,
  removeGiftCard,
  removeGiftCards,
  removeOldGiftCards,
  selectAreGiftCardsRefused,
} from './giftCards';
export { checkMethod, firstCheck } from './methodCheck';
export {
  giveUpPayment,
  clearOrderState,
  leavePaymentPage,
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
  selectHasDestinationChanged,
  selectOrderTotal,
  selectPlacedOrder,
} from './selectors';
export { settleOrdersAndReadBag, giveUpOrder, settleOrder } from './openOrder';
export { askToSignInAgain } from './sessionEnd';
export {
  clearPaymentErrorState,
  resetGiftCardCheck,
  toggleAdyenCreditCardPanel,
  updateCheckoutPaymentMethod,
} from './slice';
export { leaveStoreSearch, selectIsSearchingStores, setSelectedBopisStore } from './choices';
export { fetchStoresAvailabilityBOPIS, sortForPickup, selectIsPickupOutdated, toPickupChoice } from './pickup';
export {
  handleSetShippingAddress,
  handleValidateShippingScreen,
  repeatStoreSearch,
  selectChosenMethod,
  selectOfferedMethods,
  setShippingMethod,
} from './shipping';
