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
  /** Resolves to false if saving failed. The form then keeps the input. */
  onSave: (address: AddressFormRecord) => Promise<boolean>;
}

/** The form for a new address or for editing a saved one. */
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
