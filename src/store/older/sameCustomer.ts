import type { RootState } from '..';

/**
 * For a request: whether the customer for whom it was sent is still the one of the store. What comes for a former
 * one changes nothing.
 */
export function sameCustomer(getState: () => RootState): () => boolean {
  const { customerID } = getState().userProfile;
  return () => getState().userProfile.customerID === customerID;
}
