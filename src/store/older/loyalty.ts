import { ACTIONS } from '@/constants/actions';

import { createOlderReducer } from './cases';

export const Display = { Show: 'Show', Hide: 'Hide' } as const;
type Display = keyof typeof Display;

interface LoyaltyNotices {
  loyalty11ReleaseNotification: Display;
  renewableEarnedModal: Display;
}

const noNotice: LoyaltyNotices = { loyalty11ReleaseNotification: Display.Hide, renewableEarnedModal: Display.Hide };

/** Notices about an earlier version of the loyalty programme. */
export const loyaltyReducer = createOlderReducer(noNotice, {
  [ACTIONS.DISPLAY_LOYALTY11_RELEASE_NOTIFICATION]: (state, { display }) => ({
    ...state,
    loyalty11ReleaseNotification: display === true ? Display.Show : Display.Hide,
  }),
  [ACTIONS.FETCH_LOYALTY11_RELEASE_NOTIFICATION_ERR]: (state) => ({
    ...state,
    loyalty11ReleaseNotification: Display.Hide,
  }),
});
