import { useState } from 'react';

import { SheetPage } from '@/core/components/overlays/Sheet';
import { useFormFields, withoutTrailingBlanks } from '@/core/shared/useFormFields';
import type { AddressFormRecord } from '@/domain/basket';
import { countryTranslator } from '@/localisation';
import { addressErrors } from '@/store/checkout/addressFormRules';

import { AddressForm } from './AddressForm';
import { SaveAddress } from './SaveAddress';

interface AddressFormPopupProps {
  address: AddressFormRecord;
  isBillingAddress: boolean;
  /** Resolves with false when the shop hasn't taken the address: the form then keeps what was typed. */
  onSave: (address: AddressFormRecord) => Promise<boolean>;
}

/** A new address, or the change of a saved one. */
export function AddressFormPopup({ address, isBillingAddress, onSave }: AddressFormPopupProps) {
  const [saved] = useState(address);
  const form = useFormFields(
    () => saved,
    (values) => addressErrors(values, saved),
  );
  const title = isBillingAddress
    ? 'checkout.addressScreen.newBillingAddress'
    : 'checkout.addressScreen.newShippingAddress';
  return (
    <SheetPage
      title={countryTranslator.t(title)}
      footer={
        <SaveAddress
          isBillingAddress={isBillingAddress}
          disabled={!form.isValid}
          onPress={() => onSave(withoutTrailingBlanks(form.values))}
        />
      }
    >
      <AddressForm form={form} isBillingAddress={isBillingAddress} />
    </SheetPage>
  );
}
