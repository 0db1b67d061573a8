import type { RootState } from '..';

/** Returns the signed-in customer's id at the shop. Throws for guests. */
export function customerOf({ userProfile }: RootState): string {
  if (!userProfile.customerID) throw new Error('Nobody is signed in.');
  return userProfile.customerID;
}

/**
 * Call this before a request, and the returned function after the request. The returned function returns false if the
 * signed-in customer has changed, for example after a sign-out. Ignore the response in that case.
 */
export function sameCustomer(getState: () => RootState): () => boolean {
  const { customerID } = getState().userProfile;
  return () => getState().userProfile.customerID === customerID;
}
