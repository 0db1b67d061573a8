import { CommonActions } from '@react-navigation/native';

import { KEYS } from '@/constants/navigation';

interface Navigation {
  dispatch: (action: CommonActions.Action) => void;
}

/** Closes both pages of the card entry: the way back from the list of cards must not lead into them. */
export const leaveForSavedCards = ({ dispatch }: Navigation): void =>
  dispatch(CommonActions.reset({ index: 1, routes: [{ name: KEYS.PROFILE }, { name: KEYS.PAYMENT_INFO }] }));
