/** Texts that the customer enters for an electronic gift card. */
export interface GiftCardTexts {
  giftCardRecipient: string;
  giftCardRecipientEmail: string;
  confirmEmail: string;
  giftCardSender: string;
  giftCardMessage: string;
}

export const noTexts: GiftCardTexts = {
  giftCardRecipient: '',
  giftCardRecipientEmail: '',
  confirmEmail: '',
  giftCardSender: '',
  giftCardMessage: '',
};

export const onePhysicalCard = { amount: 25, quantity: 1 };
