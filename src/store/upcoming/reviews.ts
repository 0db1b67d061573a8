/** Loads the review form of a product and opens it. */
export const openReviewForm = (_masterProductId: string) => async () => {};
/** Forgets order and keyword of the reviews, which belong to the product that is left. */
export const resetFilters = () => () => {};
