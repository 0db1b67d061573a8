import { readBuildSettings } from '../settings';
import { OwnPaymentComponent } from './ownSheets/OwnPaymentComponent';
import { VendorPaymentComponent } from './VendorPaymentComponent';

// The vendor's form needs a key from the vendor, and the local shop can't read what the form encrypts. So the local
// shop uses our own form. Our own form encrypts nothing and must never send a card to another shop. The local shop is
// the only one without https.
const isLocalShop = readBuildSettings().OCAPI_BASE_URL?.startsWith('http:');

export const PaymentComponent = isLocalShop ? OwnPaymentComponent : VendorPaymentComponent;
