import type { StackScreenProps } from '@react-navigation/stack';

import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';

import { GenericModalScreen } from './GenericModalScreen';
import { PromoCode } from './PromoCode';

const TEXTS = 'profile.loyalty.rewardsBirthdayScreen';

/** Shows the code of the birthday gift, to type into the bag or to scan at a till. */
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
