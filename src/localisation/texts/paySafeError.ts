/*
 * Maps payment and order error codes to messages, in one table passed to `rows` when the module
 * loads. Entries come in two shapes. Processor refusals, '1000' to '5023', are built by `refusal`,
 * which puts the sentence under `text` beside a `riskCode`. '9999' and the named codes hold their
 * languages directly, so a reader of the table must handle both depths. '9999' also takes its
 * phone numbers from `contact` at load: the Canadian one for `en` and `fr`, the United States one
 * for `enUS`. The constants must stay above the table, because it uses them while it is being
 * built.
 */
import { contact } from '../contact';
import { rows } from '../rows';

/**
 * Reference note passed as the third argument of `refusal` for '4002' and '5023'. `refusal` copies
 * it unchanged into `riskCode.en` and `riskCode.fr`, so for '4002' the result is this note in both
 * languages beside the texts "The transaction has been declined." and "La transaction a été
 * refusée.". '4001' has the same two sentences but passes no note, so the two entries differ only
 * in `riskCode`. Nothing in this module reads the numbers out of the string: editing the list
 * changes the note, not which message belongs to which code.
 */
const BUT_FIVE = ' - ALL Risk reason codes except 4000, 4351, 4344, 4141, 4151';

/** A refusal by the payment processor. `riskCode` lists the processor's codes for reference and is never shown. */
const refusal = (en: string, fr: string, riskCode = '') => ({
  riskCode: { en: riskCode, fr: riskCode },
  text: { en, fr },
});

/**
 * Shared by '1000' and '1007', which therefore point to the same object and give the same advice
 * to repeat the transaction. To give one of them its own wording, replace its entry with a
 * separate `refusal` call; editing the sentence here changes both. This call runs while the module
 * loads, and `refusal` is a `const` arrow function that is not hoisted with its value, so it must
 * stay below that declaration or loading would throw.
 */
const internalError = refusal(
  'An internal error occurred. Please try again the transaction.',
  'Une erreur interne s’est produite. Veuillez recommencer la transaction.',
);

/**
 * Kept apart from the table because '5023' uses it in more than one place: it is the whole `en`
 * text, and it is also inserted into the template literal for `fr`. An edit here therefore changes
 * both languages of that entry. The sentence asks for a shorter address without special
 * characters, so the customer can correct the input and retry instead of changing the payment
 * method.
 */
const simplifyAddress =
  'The address line of your billing information holds either too much information (a long address) or information that our database does not recognize (unusual spaces, commas or special characters). Please retry with a simplified address and without special characters.';

/** Messages for failed payments and orders, by the error code in the shop's response. */
export const paySafeError = rows({
  '9999': {
    en: `We are sorry there was a problem processing your payment. Please refresh your cart or try a different method of payment or call our customer service at ${contact.phoneCanada} to complete your order.`,
    enUS: `We are sorry there was a problem processing your payment. Please refresh your cart or try a different method of payment or call our customer service at ${contact.phoneUnitedStates} to complete your order.`,
    fr: `Nous sommes désolés, un problème est survenu lors du traitement de votre paiement. Veuillez actualiser votre sac, essayer un autre mode de paiement ou appeler notre service à la clientèle au ${contact.phoneCanada} pour terminer votre commande.`,
  },
  '1000': internalError,
  '1007': internalError,
  '3001': refusal(
    'You submitted an unsupported card type with your request. Please, try again the transaction with another method of payment.',
    'Ce type de carte n’est pas accepté. Veuillez recommencer la transaction avec un autre mode de paiement.',
  ),
  '3002': refusal(
    'You submitted an invalid card number with your request. Please, correct the credit card number and retry the transaction.',
    'Le numéro de carte saisi n’est pas valide. Veuillez corriger le numéro de la carte de crédit et recommencer la transaction.',
  ),
  '3005': refusal(
    'You submitted an incorrect CVV value with your request. Please, ensure that CVV number is entered correctly and retry the transaction.',
    'Le code CVV saisi est incorrect. Veuillez vérifier le code CVV et recommencer la transaction.',
  ),
  '3006': refusal(
    'You submitted an expired card number with your request. Please, ensure that the card number is entered correctly and try again, or contact your card issuing bank for a new card.',
    'La carte saisie est expirée. Veuillez vérifier le numéro de la carte et réessayer, ou communiquer avec la banque émettrice pour obtenir une nouvelle carte.',
  ),
  '3007': refusal(
    'Your request has failed the billing address check. Please, ensure that your billing address, and above all its postal or ZIP code, matches the one your bank has on file for the card and retry the transaction. The amount may still be reserved on your card, in which case it will be released in 3-5 business days.',
    'La vérification de votre adresse de facturation a échoué. Veuillez vous assurer que cette adresse, et surtout son code postal, correspond à celle que votre banque a au dossier pour cette carte, puis recommencer la transaction. Il se peut que le montant soit quand même retenu sur votre carte; il sera alors libéré dans un délai de 3 à 5 jours ouvrables.',
  ),
  '3008': refusal(
    'You submitted a card type for which the merchant account is not configured. Please, try again the transaction with another method of payment. ',
    'Nous ne pouvons pas accepter ce type de carte. Veuillez recommencer la transaction avec un autre mode de paiement. ',
  ),
  '3009': refusal(
    'Your request has been declined by the card issuing bank. Please, ensure that all card details are correct (card number, CVV number, expiry date, postal or ZIP code of the billing address) and retry the transaction. If you get the same error again, please contact your card issuing bank to ask about the transaction and the reason for the decline.',
    'La banque émettrice de la carte a refusé la transaction. Veuillez vérifier tous les renseignements de la carte (numéro de la carte, code CVV, date d’expiration, code postal de l’adresse de facturation) et recommencer la transaction. Si la même erreur se reproduit, veuillez communiquer avec la banque émettrice pour connaître la raison du refus.',
  ),
  '3012': refusal(
    'You submitted an incorrect card expiry date with your request. Please, ensure that the card expiry date is entered correctly and retry the transaction.',
    'La date d’expiration saisie est incorrecte. Veuillez vérifier la date d’expiration de la carte et recommencer la transaction.',
  ),
  '3013': refusal(
    'Your request has been declined by the issuing bank due to problems with the card account. Please, contact your card issuing bank to ask about the reason.',
    'La banque émettrice a refusé votre demande en raison de problèmes liés au compte de la carte. Veuillez communiquer avec elle pour en connaître la raison.',
  ),
  '3014': refusal(
    'Your request has been declined - the card issuing bank has returned an unknown response. Please, contact your card issuing bank for further investigation.',
    'Votre demande a été refusée, car la banque émettrice de la carte a renvoyé une réponse inconnue. Veuillez communiquer avec elle pour en savoir plus.',
  ),
  '3015': refusal(
    'The bank has requested that you process the transaction manually. Please, call your card issuing bank to complete the transaction.',
    'La banque demande que la transaction soit traitée manuellement. Veuillez appeler la banque émettrice de la carte pour terminer la transaction.',
  ),
  '3016': refusal(
    'The card issuing bank has declined the transaction. Please contact your card issuing bank for further investigation.',
    'La banque émettrice de la carte a refusé la transaction. Veuillez communiquer avec elle pour en savoir plus.',
  ),
  '3017': refusal(
    'You submitted an invalid credit card number with your request. Please correct credit card number and retry the transaction.',
    'Le numéro de carte de crédit saisi n’est pas valide. Veuillez le corriger et recommencer la transaction.',
  ),
  '3018': refusal(
    'The bank has requested that you retry the transaction.',
    'La banque demande que vous recommenciez la transaction.',
  ),
  '3019': refusal(
    'You submitted an incorrect CVV value with your request. Please, check the CVV number and retry the transaction. The amount may still be reserved on your card, in which case it will be released in 3-5 business days.',
    'Le code CVV saisi est incorrect. Veuillez le vérifier et recommencer la transaction. Il se peut que le montant soit quand même retenu sur votre carte; il sera alors libéré dans un délai de 3 à 5 jours ouvrables.',
  ),
  '3022': refusal(
    'The card has been declined due to insufficient funds. Please check your account to make sure you have enough to complete the purchase.',
    'La carte a été refusée en raison de fonds insuffisants. Veuillez vérifier que le solde de votre compte suffit pour terminer l’achat.',
  ),
  '3023': refusal(
    'Your request has been declined by the issuing bank. Please, contact your card issuing bank to ask about the reason for the transaction decline.',
    'La banque émettrice a refusé votre demande. Veuillez communiquer avec elle pour connaître la raison du refus.',
  ),
  '3024': refusal(
    'Your request has been declined because the card issuing bank does not permit the transaction for this card. Please, contact your card issuing bank for details.',
    'Votre demande a été refusée, car la banque émettrice n’autorise pas cette transaction avec cette carte. Veuillez communiquer avec elle pour en savoir plus.',
  ),
  '3027': refusal(
    'The transaction has failed because a limit of your card was reached (daily withdrawal or purchase limits). Please, contact your card issuing bank for details.',
    'La transaction a échoué, car une limite de votre carte est atteinte (limite quotidienne de retraits ou d’achats). Veuillez communiquer avec la banque émettrice pour en savoir plus.',
  ),
  '3028': refusal(
    'The transaction was unable to complete due to a system error. Please retry the transaction.',
    'Une erreur du système a interrompu la transaction. Veuillez la recommencer.',
  ),
  '3029': refusal(
    'The transaction has been declined by the Acquiring Bank. Please try again in 24 hours.',
    'La banque acquéreuse a refusé la transaction. Veuillez réessayer dans 24 heures.',
  ),
  '4001': refusal('The transaction has been declined.', 'La transaction a été refusée.'),
  '4002': refusal('The transaction has been declined.', 'La transaction a été refusée.', BUT_FIVE),
  '5023': refusal(
    simplifyAddress,
    `${simplifyAddress}\nLa ligne d’adresse de vos renseignements de facturation contient trop d’information (adresse longue) ou des éléments que notre base de données ne reconnaît pas (espaces inhabituels, virgules ou caractères spéciaux). Veuillez réessayer avec une adresse simplifiée et sans caractères spéciaux.`,
    BUT_FIVE,
  ),
  ChaseAuthFail: {
    en: 'Credit card authorization failed, please try again.',
    fr: 'L’autorisation de la carte de crédit a échoué. Veuillez essayer à nouveau.',
    frTovrin: 'L’autorisation de la carte de crédit a échoué. Essaie à nouveau.',
  },
  SmartclixxAuthFail: {
    en: 'Gift card authorization failed, please try again.',
    fr: 'L’autorisation de la carte cadeau a échoué. Veuillez essayer à nouveau.',
    frTovrin: 'L’autorisation de la carte cadeau a échoué. Essaie à nouveau.',
  },
  KlarnaAuthFail: {
    en: 'Klarna payment failed, please try again.',
    fr: 'Le paiement avec Klarna a échoué. Veuillez essayer à nouveau.',
    frTovrin: 'Le paiement avec Klarna a échoué. Essaie à nouveau.',
  },
  SignifydError: {
    en: 'This order could not be completed, please try again.',
    fr: 'Cette commande n’a pas pu être effectuée. Veuillez essayer à nouveau.',
    frTovrin: 'Cette commande n’a pas pu être effectuée. Essaie à nouveau.',
  },
  PaymentAuthError: {
    en: 'Payment method failed, please try again.',
    fr: 'Le mode de paiement a échoué. Veuillez essayer à nouveau.',
    frTovrin: 'Le mode de paiement a échoué. Essaie à nouveau.',
  },
  PlaceOrderError: {
    en: 'There was an issue with this order, please try again.',
    fr: 'Un problème est survenu avec cette commande. Veuillez essayer à nouveau.',
    frTovrin: 'Un problème est survenu avec cette commande. Essaie à nouveau.',
  },
  InvalidOrderTotal: {
    en: 'Oops! Something went wrong with the order total.',
    fr: 'Oups! Une erreur s’est produite avec le total de la commande.',
  },
});
