import { useEffect, useRef, useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';

import { Button } from '@/core/components/buttons/Button';
import { FormError } from '@/core/shared/FormError';
import { countryTranslator, mergedTranslator } from '@/localisation';

interface SaveAddressProps {
  isBillingAddress: boolean;
  disabled?: boolean;
  /** Resolves with false when the shop hasn't taken the address. */
  onPress: () => Promise<boolean>;
}

/** The button at the foot of the address book. A refusal is told right above it: the sheet covers toasts. */
export function SaveAddress({ isBillingAddress, disabled, onPress }: SaveAddressProps) {
  const [state, setState] = useState<'idle' | 'busy' | 'refused'>('idle');
  const isBusy = useRef(false);
  const isShown = useRef(true);
  useEffect(() => {
    isShown.current = true;
    return () => void (isShown.current = false);
  }, []);

  const save = async () => {
    // A second press comes before the button is drawn as disabled.
    if (isBusy.current) return;
    isBusy.current = true;
    Keyboard.dismiss();
    setState('busy');
    const isSaved = await onPress();
    isBusy.current = false;
    if (isShown.current) setState(isSaved ? 'idle' : 'refused');
  };

  const text = isBillingAddress
    ? 'checkout.addressScreen.saveBillingAddress'
    : 'checkout.addressScreen.saveShippingAddress';
  return (
    <>
      <FormError text={state === 'refused' ? mergedTranslator.t('global.toasts.messages.GENERAL') : ''} />
      <Button
        variant="main"
        caption={countryTranslator.t(text).toUpperCase()}
        numberOfLines={2}
        buttonStyles={styles.button}
        disabled={disabled || state === 'busy'}
        isBusy={state === 'busy'}
        onPress={() => void save()}
        testID="save-address"
      />
    </>
  );
}

// The French caption fills two lines on narrow phones.
const styles = StyleSheet.create({ button: { paddingHorizontal: 24 } });
