import { PaymentTypes } from '@/constants/payments';
import type { SavedPaymentInstrument } from '@/domain/customer';
import type { PaymentData } from '@/domain/order';
import { OCAPI } from '@/services/http/OCAPI';
import { pathSegment } from '@/services/http/pathSegment';

const instrumentsPath = (customerId: string) => `customers/${pathSegment(customerId)}/payment_instruments`;

/** Loads the customer's saved cards. The last entry isn't a card: it lists the available payment methods. */
export const getCreditCards = async (customerId: string): Promise<SavedPaymentInstrument[]> =>
  (await OCAPI.get<{ data?: SavedPaymentInstrument[] }>(instrumentsPath(customerId))).data.data ?? [];

/** Saves a card at the payment provider. Sends the payment component's data unchanged. */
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
