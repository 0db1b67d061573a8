export const setLoyaltyPopupVisible = (_isVisible: boolean) => () => {};
/** Reads the customer's points and rewards. */
export const fetchLoyaltyData = () => async () => {};
/** Whether a code typed in the bag is the birthday gift of this customer: it isn't sent as a promo code. */
export const isBirthdayCode = (_state: object, _code: string) => false;
export const handleBirthdayCouponApplication = (_isApplied: boolean) => async () => {};
