/** Loads the review form of a product and opens it. */
export const openReviewForm = (_masterProductId: string) => async () => {};
