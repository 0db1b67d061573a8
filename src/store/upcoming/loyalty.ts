export const clearCouponList = () => () => {};
export const clearNewCoupons = () => () => {};
export const resetLoyaltyState = () => () => {};
export const setLoyaltyPopupVisible = (_isVisible: boolean) => () => {};
