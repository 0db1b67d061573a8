import type { RootState } from '..';

/** Returns the signed-in customer's id at the shop. Throws for guests. */
export function customerOf({ userProfile }: RootState): string {
  if (!userProfile.customerID) throw new Error('Nobody is signed in.');
  return userProfile.customerID;
}

/**
 * Call this before a request and the returned function after it: it returns false if another customer, or none, is
 * signed in by then. The response must be ignored in that case.
 */
export function sameCustomer(getState: () => RootState): () => boolean {
  const { customerID } = getState().userProfile;
  return () => getState().userProfile.customerID === customerID;
}
