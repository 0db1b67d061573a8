import type { RootState } from '..';

/** The shop's id of the customer for whom something is asked. */
export function customerOf({ userProfile }: RootState): string {
  if (!userProfile.customerID) throw new Error('Nobody is signed in.');
  return userProfile.customerID;
}
