// Older account state that a sign-out empties.
export const clearTemporaryCreditCard = () => () => {};
export const clearProfileInfo = () => () => {};
export const clearOrderHistory = () => () => {};
