import { readBuildSettings } from '../settings';
import { OwnPaymentComponent } from './ownSheets/OwnPaymentComponent';
import { VendorPaymentComponent } from './VendorPaymentComponent';

// The vendor's form needs a key from the vendor, and the local shop can't read what it encrypts. Our own form encrypts
// nothing, so no other shop may get a card from it: the local one is the only one without https.
const isLocalShop = readBuildSettings().OCAPI_BASE_URL?.startsWith('http:');

export const PaymentComponent = isLocalShop ? OwnPaymentComponent : VendorPaymentComponent;
