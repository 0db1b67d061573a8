import { SheetPage } from '@/core/components/overlays/Sheet';
import { useFormFields } from '@/core/shared/useFormFields';
import type { AddressForm } from '@/domain/basket';
import { countryTranslator } from '@/localisation';
import { addressErrors } from '@/store/checkout/addressFormRules';

import { AddressFields } from './AddressFields';
import { SaveAddress } from './SaveAddress';

interface AddressEditorProps {
  address: AddressForm;
  isBillingAddress: boolean;
  /** Resolves with false when the shop hasn't taken the address: the form then keeps what was typed. */
  onSave: (address: AddressForm) => Promise<boolean>;
}

/** A new address, or the change of a saved one. */
export function AddressEditor({ address, isBillingAddress, onSave }: AddressEditorProps) {
  const form = useFormFields(() => address, addressErrors);
  const title = isBillingAddress
    ? 'checkout.addressScreen.newBillingAddress'
    : 'checkout.addressScreen.newShippingAddress';
  return (
    <SheetPage
      title={countryTranslator.t(title)}
      footer={
        <SaveAddress isBillingAddress={isBillingAddress} disabled={!form.isValid} onPress={() => onSave(form.values)} />
      }
    >
      <AddressFields form={form} isBillingAddress={isBillingAddress} />
    </SheetPage>
  );
}
