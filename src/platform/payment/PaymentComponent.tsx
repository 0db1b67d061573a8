import { readBuildSettings } from '../settings';
import { OwnPaymentComponent } from './ownSheets/OwnPaymentComponent';
import { VendorPaymentComponent } from './VendorPaymentComponent';

// The local shop can't decrypt cards from the vendor's form, and that form needs a key from the vendor. So the local
// shop uses our own form, which doesn't encrypt cards and must never send them to a real shop. Real shops always use
// https.
const isLocalShop = readBuildSettings().OCAPI_BASE_URL?.startsWith('http:');

export const PaymentComponent = isLocalShop ? OwnPaymentComponent : VendorPaymentComponent;
