export const setLoyaltyPopupVisible = (_isVisible: boolean) => () => {};
