import { ACTIONS } from '@/constants/actions';

import { createOlderReducer } from './cases';

// Badges of an earlier version of the loyalty programme. No service delivers them any more.

interface Badge {
  badgeId: string;
  name?: string;
}

interface BadgeState {
  userBadges: { badges: Badge[]; badgesEarned?: number };
  /** Includes badges that the member doesn't have yet. */
  allBadges: { data?: { badges: Badge[] } };
  isFetchingUserBadges: boolean;
  isFetchingAllBadges: boolean;
  didInvalidate?: boolean;
  selectedBadge: string;
  totalBadgesEarned: number;
  newBadges: number;
  onBoardingLoyaltySeen: boolean;
}

const initialState: BadgeState = {
  userBadges: { badges: [] },
  allBadges: {},
  isFetchingUserBadges: false,
  isFetchingAllBadges: false,
  selectedBadge: '',
  totalBadgesEarned: 0,
  newBadges: 0,
  onBoardingLoyaltySeen: false,
};

const FIRST_BADGES = ['buildprofile', 'buy2ways', 'spend200', 'spend500'];
const placeOf = ({ badgeId }: Badge) => {
  const place = FIRST_BADGES.indexOf(badgeId);
  return place < 0 ? FIRST_BADGES.length : place;
};
const inOrder = (badges: Badge[] = []) => [...badges].sort((one, other) => placeOf(one) - placeOf(other));

// Some names contain the year in which the badge was introduced.
const withoutYear = (badge: Badge): Badge => ({ ...badge, name: badge.name?.replace(' - 2018', '') });

export const badgesReducer = createOlderReducer(initialState, {
  [ACTIONS.REQUEST_USER_BADGE]: (state) => ({ ...state, isFetchingUserBadges: true, didInvalidate: false }),
  [ACTIONS.RECEIVE_USER_BADGE]: (state, { userBadges, newBadges }) => ({
    ...state,
    isFetchingUserBadges: false,
    userBadges: { ...userBadges, badges: inOrder(userBadges?.badges) },
    totalBadgesEarned: userBadges?.badgesEarned ?? 0,
    // Without new badges, keep the count: the member hasn't seen the earlier ones yet.
    newBadges: newBadges || state.newBadges,
  }),
  [ACTIONS.REQUEST_TOTAL_BADGE]: (state) => ({ ...state, isFetchingAllBadges: true, didInvalidate: false }),
  [ACTIONS.RECEIVE_TOTAL_BADGE]: (state, { allBadges }) => ({
    ...state,
    isFetchingAllBadges: false,
    allBadges: {
      ...allBadges,
      data: { ...allBadges?.data, badges: inOrder(allBadges?.data?.badges?.map(withoutYear)) },
    },
  }),
  [ACTIONS.CLEAR_NEW_BADGES]: (state) => ({ ...state, newBadges: 0 }),
  [ACTIONS.RESET_BADGES]: () => initialState,
  [ACTIONS.SET_SELECTED_BADGE]: (state, { selectedBadge }) => ({ ...state, selectedBadge }),
  [ACTIONS.ONBLOARDING_LOYALTY_SEEN]: (state, { status }) => ({ ...state, onBoardingLoyaltySeen: status }),
});
