// Texts of our own payment sheets. The vendor's component has its own texts, in the configured language.
const en = {
  close: 'Close',
  savedCards: 'Saved cards',
  otherCard: 'Another card',
  card: 'Credit card',
  number: 'Card number',
  expiry: 'Expiry date (MM/YY)',
  securityCode: 'Security code',
  holder: 'Name on card',
  wrongNumber: 'Enter a valid card number',
  wrongBrand: 'This kind of card is not accepted',
  wrongExpiry: 'Enter a date that is not over',
  wrongSecurityCode: 'Enter the code on the card',
  noHolder: 'Enter the name as shown on the card',
  save: 'Save card',
  pay: (amount: string) => `Pay ${amount}`,
  expires: (date: string) => `Expires ${date}`,
  endingIn: (brand: string, digits: string) => `${brand} ending in ${digits}`,
};

const fr: typeof en = {
  close: 'Fermer',
  savedCards: 'Cartes enregistrées',
  otherCard: 'Une autre carte',
  card: 'Carte de crédit',
  number: 'Numéro de carte',
  expiry: "Date d'expiration (MM/AA)",
  securityCode: 'Code de sécurité',
  holder: 'Nom sur la carte',
  wrongNumber: 'Entrez un numéro de carte valide',
  wrongBrand: "Ce type de carte n'est pas accepté",
  wrongExpiry: "Entrez une date qui n'est pas passée",
  wrongSecurityCode: 'Entrez le code qui figure sur la carte',
  noHolder: "Entrez le nom tel qu'il figure sur la carte",
  save: 'Enregistrer la carte',
  pay: (amount) => `Payer ${amount}`,
  expires: (date) => `Expire le ${date}`,
  endingIn: (brand, digits) => `${brand} se terminant par ${digits}`,
};

export const sheetTexts = (locale = 'en') => (locale.startsWith('fr') ? fr : en);

export function shownAmount({ currency, value }: { currency: string; value: number }, locale = 'en-CA'): string {
  const language = locale.startsWith('fr') ? 'fr-CA' : locale;
  return new Intl.NumberFormat(language, { style: 'currency', currency, currencyDisplay: 'narrowSymbol' }).format(
    value / 100,
  );
}
