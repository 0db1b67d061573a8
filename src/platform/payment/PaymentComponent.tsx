import { readBuildSettings } from '../settings';
import { OwnPaymentComponent } from './ownSheets/OwnPaymentComponent';
import { VendorPaymentComponent } from './VendorPaymentComponent';

// The vendor's form doesn't work with the local shop, which has no key from the vendor and can't decrypt the cards. Our
// own form doesn't encrypt cards, so never use it with a real shop. Real shops always have an https address.
const isLocalShop = readBuildSettings().OCAPI_BASE_URL?.startsWith('http:');

export const PaymentComponent = isLocalShop ? OwnPaymentComponent : VendorPaymentComponent;
