import { useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';

import { Button } from '@/core/components/buttons/Button';
import { FormError } from '@/core/shared/FormError';
import { useOneAtATime } from '@/core/shared/useOneAtATime';
import { countryTranslator, mergedTranslator } from '@/localisation';

interface SaveAddressProps {
  isBillingAddress: boolean;
  disabled?: boolean;
  /** Resolves to false if the address couldn't be saved. */
  onPress: () => Promise<boolean>;
}

/** The button at the bottom of the address book. Shows errors directly above, because the sheet covers toasts. */
export function SaveAddress({ isBillingAddress, disabled, onPress }: SaveAddressProps) {
  const { isBusy, run } = useOneAtATime();
  const [isRefused, setRefused] = useState(false);

  const save = async () => {
    Keyboard.dismiss();
    setRefused(false);
    const isSaved = await onPress();
    setRefused(!isSaved);
  };

  const text = isBillingAddress
    ? 'checkout.addressScreen.saveBillingAddress'
    : 'checkout.addressScreen.saveShippingAddress';
  return (
    <>
      <FormError text={isRefused ? mergedTranslator.t('global.toasts.messages.GENERAL') : ''} />
      <Button
        variant="main"
        caption={countryTranslator.t(text).toUpperCase()}
        numberOfLines={2}
        buttonStyles={styles.button}
        disabled={disabled || isBusy}
        isBusy={isBusy}
        onPress={() => void run(save)}
        testID="save-address"
      />
    </>
  );
}

// Keeps the French caption, which needs two lines on narrow phones, away from the button's edges.
const styles = StyleSheet.create({ button: { paddingHorizontal: 24 } });
