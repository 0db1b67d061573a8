import { PaymentMethodNames } from '@/constants/payments';
import type { SavedPaymentInstrument } from '@/domain/customer';
import { compareDates } from '@/utilities/dates';

/** What a row says of a card. The shop sends month and year as numbers or as texts. */
export function describeCard({ payment_card: card = {} }: SavedPaymentInstrument) {
  const { card_type: brand = '', expiration_month: month = '', expiration_year: year = '' } = card;
  // A card is good until its month ends; months count from 0 here.
  const end = new Date(2000 + Number(year), Number(month), 1);
  return {
    brand: PaymentMethodNames[brand] ?? brand,
    lastDigits: card.number_last_digits ?? '',
    holder: card.holder ?? '',
    expiry: `${month}/${year}`,
    isExpired: compareDates({ endDate: end }),
  };
}
