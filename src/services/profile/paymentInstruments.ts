import type { SavedPaymentInstrument } from '@/domain/customer';
import { OCAPI } from '@/services/http/OCAPI';
import { pathSegment } from '@/services/http/pathSegment';

const instrumentsPath = (customerId: string) => `customers/${pathSegment(customerId)}/payment_instruments`;

/** The customer's saved cards; the last entry tells what the payment component may offer. */
export const fetchUserPaymentInstruments = async (customerId: string): Promise<SavedPaymentInstrument[]> =>
  (await OCAPI.get<{ data?: SavedPaymentInstrument[] }>(instrumentsPath(customerId))).data.data ?? [];
