/*
 * Lets a customer agree to e-mails and records this consent on the server. Ticking the box enables
 * the button, the button runs `subscribe`, and a successful answer replaces the page with the
 * confirmation. After a failure the page stays as it is, with the box still ticked, so that the
 * customer can simply press again.
 */
import type { StackScreenProps } from '@react-navigation/stack';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { KEYS } from '@/constants/navigation';
import { Button } from '@/core/components/buttons/Button';
import { QAVCheckbox } from '@/core/shared/QAVCheckbox';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { useAppDispatch } from '@/store';
import { updateEventPreferences } from '@/store/loyalty';
import { ToastReset } from '@/store/toasts';

import { GenericModalScreen } from './GenericModalScreen';

/** Asks for the consent to e-mails, which earns points. */
export function SubscribeEmailScreen({ navigation }: StackScreenProps<RouteParams, 'SubscribeToOurEmail'>) {
  const dispatch = useAppDispatch();
  // Starts unticked, so that the consent is an act of the customer. The button stays disabled
  // until then.
  const [hasAgreed, setAgreed] = useState(false);
  const [isSending, setSending] = useState(false);
  const consent = mergedTranslator.t('profile.loyalty.waysToEarnPoints.subscribeToEmail.checkbox');
  const caption = mergedTranslator.t('profile.loyalty.waysToEarnPoints.subscribeToEmail.cta');

  const subscribe = async () => {
    setSending(true);
    // Remove the error toast of an earlier attempt. Otherwise it would cover the confirmation.
    dispatch(ToastReset());
    const answer = await dispatch(updateEventPreferences(true));
    // Reached after a failure as well, because the dispatched thunk resolves in both cases. This
    // is what makes the button usable again.
    setSending(false);
    // Moves on only after success and only if the customer is still on this page. Otherwise
    // `replace` would interfere with the screen opened in the meantime.
    if (updateEventPreferences.fulfilled.match(answer) && navigation.isFocused()) {
      // Replaces this page instead of opening another one on top, so that going back from the
      // confirmation doesn't lead to the form again.
      navigation.replace(KEYS.SUBSCRIBE_TO_OUR_EMAIL_SUCCESS);
    }
  };

  return (
    <GenericModalScreen
      icon="mail"
      title={mergedTranslator.t('profile.loyalty.waysToEarnPoints.subscribeToEmail.title')}
      text={mergedTranslator.t('profile.loyalty.waysToEarnPoints.subscribeToEmail.mainText')}
      finePrint={mergedTranslator.t('profile.loyalty.waysToEarnPoints.subscribeToEmail.finePrint')}
    >
      <QAVCheckbox
        name="emailConsent"
        value={hasAgreed}
        onChange={setAgreed}
        textSingle={consent}
        accessibilityLabel={consent}
        testID="loyalty-email-consent"
      />
      <Button
        variant="main"
        caption={caption.toUpperCase()}
        accessibilityLabel={caption}
        onPress={() => void subscribe()}
        disabled={!hasAgreed || isSending}
        isBusy={isSending}
        buttonStyles={styles.button}
        testID="loyalty-email-subscribe"
      />
    </GenericModalScreen>
  );
}

const styles = StyleSheet.create({ button: { width: '100%' } });
