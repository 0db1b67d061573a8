import type { RootState } from '..';

/** Returns the signed-in customer's id at the shop. Throws for guests. */
export function customerOf({ userProfile }: RootState): string {
  if (!userProfile.customerID) throw new Error('Nobody is signed in.');
  return userProfile.customerID;
}

/**
 * Call this before a request. After the request, the returned function says whether the same customer is still signed
 * in. If not, ignore the response.
 */
export function sameCustomer(getState: () => RootState): () => boolean {
  const { customerID } = getState().userProfile;
  return () => getState().userProfile.customerID === customerID;
}
