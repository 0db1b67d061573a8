/*
 * Sends actions through the whole root reducer and checks what comes out: the number of unseen
 * rewards, and the order and names of the badges.
 */
import { ACTIONS } from '@/constants/actions';

import type { RootState } from '..';
import { customerLeft } from '../customerLeft';
import { rootReducer } from '../rootReducer';
import { clearNewCoupons, receiveCouponList } from './coupons';
import { selectUnseenRewards } from './unseenRewards';

/**
 * Starts from the initial state of the slices and only changes the login status, because
 * `selectUnseenRewards` returns 0 for anyone who isn't logged in.
 */
const member = (): RootState => {
  const state = rootReducer(undefined, { type: '' });
  return { ...state, auth: { ...state.auth, loginStatus: 'LOGGED' } };
};
const receiveUserBadge = (newBadges: number) => ({
  type: ACTIONS.RECEIVE_USER_BADGE,
  userBadges: { badgesEarned: 1 },
  newBadges,
});

it('counts the coupons and badges that a member has not seen yet', () => {
  const steps = [
    receiveCouponList([], 2, true, 2),
    receiveUserBadge(1),
    // There is no new badge, but the earlier badge still counts as unseen.
    receiveUserBadge(0),
    clearNewCoupons(),
    customerLeft(),
  ];
  let state = member();
  // The assignment inside the call carries the state from one step to the next. The counts are 2
  // coupons, then 2 + 1 badge = 3, still 3, then 1 after the coupons are cleared, and 0 after
  // leaving.
  const counts = steps.map((step) => selectUnseenRewards((state = rootReducer(state, step))));
  expect(counts).toEqual([2, 3, 3, 1, 0]);
});

// The expected order is neither alphabetical nor that of the input.
it('sorts badges and removes the year from their names', () => {
  const badges = ['spend500', 'party', 'buildprofile'].map((badgeId) => ({ badgeId, name: `${badgeId} - 2018` }));
  const received = { type: ACTIONS.RECEIVE_TOTAL_BADGE, allBadges: { data: { badges } } };
  const { allBadges } = rootReducer(member(), received).badges;
  expect(allBadges.data?.badges.map(({ name }) => name)).toEqual(['buildprofile', 'spend500', 'party']);
});
