import { PaymentTypes } from '@/constants/payments';
import type { SavedPaymentInstrument } from '@/domain/customer';
import type { PaymentData } from '@/domain/order';
import { OCAPI } from '@/services/http/OCAPI';
import { pathSegment } from '@/services/http/pathSegment';

const instrumentsPath = (customerId: string) => `customers/${pathSegment(customerId)}/payment_instruments`;

/** The customer's saved cards; the last entry tells what the payment component may offer. */
export const getCreditCards = async (customerId: string): Promise<SavedPaymentInstrument[]> =>
  (await OCAPI.get<{ data?: SavedPaymentInstrument[] }>(instrumentsPath(customerId))).data.data ?? [];

/** Lets the payment provider keep a card. What the component has made of it goes on as it is. */
export async function addCreditCard(customerId: string, data: PaymentData): Promise<void> {
  await OCAPI.post(instrumentsPath(customerId), {
    payment_card: { holder: data.paymentMethod.holderName },
    payment_method_id: PaymentTypes.CreditCard,
    c_storePaymentMethod: true,
    c_adyenPaymentData: JSON.stringify(data),
  });
}

export async function removeCreditCards(customerId: string, instrumentId: string): Promise<void> {
  await OCAPI.delete(`${instrumentsPath(customerId)}/${pathSegment(instrumentId)}`);
}
