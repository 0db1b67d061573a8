import type { RootState } from '..';
import { loggedIn } from '../authentication/loginStatus';

/** Number on the app's icon: coupons and badges that the member hasn't seen yet. */
export const selectUnseenRewards = (state: RootState): number =>
  loggedIn(state) ? state.coupons.unReadableCouponsNumber + state.badges.newBadges : 0;
