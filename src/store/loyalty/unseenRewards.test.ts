import type { RootState } from '..';
import { customerLeft } from '../customerLeft';
import { rootReducer } from '../rootReducer';
import {
  clearNewCoupons,
  receiveAllBadges,
  receiveCouponList,
  receiveUserBadges,
  selectUnseenRewards,
} from './unseenRewards';

const member = (): RootState => {
  const state = rootReducer(undefined, { type: '' });
  return { ...state, auth: { ...state.auth, loginStatus: 'LOGGED' } };
};
const two = { coupons: [], newCoupons: 2, hasAvailableCoupons: true, unReadableCouponsNumber: 2 };

it('counts the coupons and badges that a member has not seen', () => {
  const steps = [
    receiveCouponList(two),
    receiveUserBadges({ badgesEarned: 1, newBadges: 1 }),
    // None new since: the one before is still unseen.
    receiveUserBadges({ badgesEarned: 1, newBadges: 0 }),
    clearNewCoupons(),
    customerLeft(),
  ];
  let state = member();
  const counts = steps.map((step) => selectUnseenRewards((state = rootReducer(state, step))));
  expect(counts).toEqual([2, 3, 3, 1, 0]);
});

it('lists badges in their order, without the year in their names', () => {
  const badges = ['spend500', 'party', 'buildprofile'].map((badgeId) => ({ badgeId, name: `${badgeId} - 2018` }));
  const { allBadges } = rootReducer(member(), receiveAllBadges(badges)).badges;
  expect(allBadges.map(({ name }) => name)).toEqual(['buildprofile', 'spend500', 'party']);
});
