import type { RootState } from '..';

/** The shop's id of the customer for whom something is asked. */
export function customerOf({ userProfile }: RootState): string {
  if (!userProfile.customerID) throw new Error('Nobody is signed in.');
  return userProfile.customerID;
}

/**
 * For a request: whether the customer for whom it was sent is still the one of the store. What comes for a former
 * one changes nothing.
 */
export function sameCustomer(getState: () => RootState): () => boolean {
  const { customerID } = getState().userProfile;
  return () => getState().userProfile.customerID === customerID;
}
