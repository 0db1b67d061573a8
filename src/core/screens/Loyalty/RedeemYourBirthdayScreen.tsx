import type { StackScreenProps } from '@react-navigation/stack';

import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';

import { GenericModalScreen } from './GenericModalScreen';
import { PromoCode } from './PromoCode';

const TEXTS = 'profile.loyalty.rewardsBirthdayScreen';

/** The code of the birthday gift: for the bag, where it is typed, and for a till. */
export const RedeemYourBirthdayScreen = ({ route }: StackScreenProps<RouteParams, 'RedeemYourBirthdayGift'>) => (
  <GenericModalScreen
    icon="gift"
    title={mergedTranslator.t(`${TEXTS}.title`)}
    text={mergedTranslator.t(`${TEXTS}.contentText`)}
    finePrint={mergedTranslator.t(`${TEXTS}.infoText`)}
  >
    {route.params.barcodeId ? <PromoCode code={route.params.barcodeId} isInCapitals /> : null}
  </GenericModalScreen>
);
