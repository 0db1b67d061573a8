import type { StackScreenProps } from '@react-navigation/stack';
import { useEffect } from 'react';

import { baseTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { useAppSelector } from '@/store';
import { loggedIn } from '@/store/authentication/loginStatus';

import { GenericModalScreen } from './GenericModalScreen';
import { PromoCode } from './PromoCode';

const TEXTS = 'profile.loyalty.rewardsBirthdayScreen';

/** The code of the birthday gift: for the bag, where it is typed, and for a till. */
export function RedeemYourBirthdayScreen({
  navigation,
  route,
}: StackScreenProps<RouteParams, 'RedeemYourBirthdayGift'>) {
  const isSignedIn = useAppSelector(loggedIn);
  // Whoever signs in next would find the code here.
  useEffect(() => {
    if (!isSignedIn) navigation.goBack();
  }, [isSignedIn, navigation]);

  return (
    <GenericModalScreen
      icon="gift"
      title={baseTranslator.t(`${TEXTS}.title`)}
      text={baseTranslator.t(`${TEXTS}.contentText`)}
      finePrint={baseTranslator.t(`${TEXTS}.infoText`)}
    >
      {route.params.barcodeId ? <PromoCode code={route.params.barcodeId} isInCapitals /> : null}
    </GenericModalScreen>
  );
}
