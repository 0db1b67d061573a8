/*
 * Supplies the labels, validation messages, option lists and button captions for forms about
 * addresses, the profile, credit cards, gift cards and customer service. Two imports feed it while
 * the module is evaluated: `regionOptions` is used unchanged as the options of `state`, and two
 * rows of `phone` are copied and given another `frTovrin` wording. A helper builds the dollar
 * amounts, once for each notation. The finished tree passes through `rows` and is exported as one
 * constant. No input is checked here, so a message that states a rule, such as "maximum of 50
 * characters", must agree with the check that leads to it.
 */
import { regionOptions } from '../regions';
import { rows, type TextOption } from '../rows';
import { phone } from './phone';

/**
 * One row used in three places: `firstName.nameLength`, `lastName.nameLength` and the general
 * `nameLength.nameLength`. A change here changes the message in all three, so a field that needs
 * its own wording needs its own row. The text deliberately works without a number: if it named a
 * limit, it would be right only for fields that share that limit. The language keys stand at the
 * top level, which makes this a row and not a group of rows; wrapping it in another object would
 * move the message one step deeper in the tree.
 */
const tooLong = {
  en: 'Character limit exceeded',
  enTovrin: 'Character limit exceeded.',
  fr: ' Limite de caractères dépassée',
};

/**
 * Builds one complete option list for one notation. The caller passes only the formatter, so the
 * amounts themselves are written once and cannot differ between the English and French lists. The
 * formatters below append the cents as fixed text and do no rounding or grouping. They therefore
 * suit whole amounts under a thousand: 50 becomes "$50.00", but 12.5 would become "$12.5.00", and
 * 1000 would become "$1000.00" without a separator. Each call returns a new array, so the three
 * lists in `amount.options` share no objects.
 */
function amounts(label: (dollars: number) => string): TextOption[] {
  // The order of this array is the order of the options in the list. `value` stays a plain number
  // and is the same for each notation, while `label` is only for display; code that needs the
  // amount should read `value` and not parse the label. For example, 25 gives the value 25 with
  // the label "$25.00" in `en`, "25,00$" in `fr` and "25,00 $" in `frTovrin`. An amount added here
  // appears in all three lists at once, and a selected 50 can still be found after a change of
  // language.
  return [25, 50, 100].map((value) => ({ value, label: label(value) }));
}

/**
 * In `phone`, the spread must come before `frTovrin`: the later key wins in an object literal, so
 * the wording given here replaces one that was copied. The spread makes a new object and leaves
 * the imported row as it was. Names in double braces, such as {{count}} and {{place}}, are filled
 * in later and must be spelled the same in each translation. The lists in `country.options` repeat
 * the values CA and US for each language and translate only the labels; a translated value would
 * no longer match a stored country.
 */
export const forms = rows({
  optional: { en: '(Optional)', fr: '(Facultatif)' },
  newAddressScreen: {
    addNewShippingAddressTitle: {
      en: 'Add a shipping address',
      fr: 'Ajouter une addresse de livraison',
      frTovrin: 'Ajouter une adresse de livraison',
    },
  },
  editAddressScreen: {
    editShippingAddressTitle: {
      en: 'Edit your address',
      fr: 'Modifier votre addresse',
      frTovrin: 'Modifier ton adresse',
    },
  },
  newCreditCardScreen: {
    navigationHeaderTitle: { en: 'Add credit card', fr: 'Ajouter une carte de crédit' },
  },
  editPersonalInfo: {
    title: {
      en: 'Edit Profile',
      fr: 'Mettez à jour votre profile',
      frTovrin: 'Mets à jours ton profile',
    },
  },
  addresses: {
    addNewAddress: { en: 'Add New Address', fr: 'Ajouter une nouvelle adresse' },
  },
  submitButton: {
    addAddress: { en: 'Add', fr: 'Ajouter' },
    SaveAddressChanges: { en: 'Save Changes', fr: 'Sauvegarder les modifications' },
  },
  cancelButton: {
    caption: { en: 'Cancel', fr: 'Annuler' },
  },

  firstName: {
    label: { en: 'First Name', fr: 'Prénom' },
    requiredText: { en: 'Please enter your first name', fr: 'Veuillez entrer votre prénom' },
    nameLength: tooLong,
    billingAddressFormat: {
      en: 'Enter a valid first name (min 2 characters, a-z, 0-9)',
      fr: 'Entrez un prénom valide (min. 2 caractères, a-z, 0-9)',
      frTovrin: 'Entre un prénom valide (min. 2 caractères, a-z, 0-9)',
    },
  },
  lastName: {
    label: { en: 'Last Name', fr: 'Nom de famille' },
    requiredText: { en: 'Please enter your last name', fr: 'Veuillez entrer votre nom de famille' },
    nameLength: tooLong,
    billingAddressFormat: {
      en: 'Enter a valid last name (min 2 characters, a-z, 0-9)',
      fr: 'Entrez un nom de famille valide (min. 2 caractères, a-z, 0-9)',
      frTovrin: 'Entre un nom de famille valide (min. 2 caractères, a-z, 0-9)',
    },
  },
  nameLength: {
    nameLength: tooLong,
  },
  fullName: {
    requiredText: {
      en: 'Please enter your name',
      fr: 'Veuillez entrer votre nom',
      frTovrin: 'Entre ton nom',
    },
  },
  email: {
    label: { en: 'Email Address', fr: 'Adresse courriel' },
  },
  phone: {
    label: { en: 'Phone Number', fr: 'N° de téléphone' },
    requiredText: { ...phone.requiredText, frTovrin: 'Entre un numéro de téléphone' },
    format: { ...phone.format, frTovrin: "Entre l'information dans ce format (xxx)xxx-xxxx" },
  },
  /** Screen reader labels of the date picker's wheels. */
  date: {
    day: { en: 'Day', fr: 'Jour' },
    month: { en: 'Month', fr: 'Mois' },
    year: { en: 'Year', fr: 'Année' },
  },
  birthday: {
    label: { en: 'Birthday', fr: 'Date de naissance' },
    requiredText: { en: 'Required field', fr: 'Champ obligatoire' },
  },

  country: {
    label: { en: 'country', fr: 'Pays' },
    requiredText: { en: 'Required', fr: 'Champ obligatoire' },
    options: {
      en: [
        { value: 'CA', label: 'Canada' },
        { value: 'US', label: 'United States' },
      ],
      fr: [
        { value: 'CA', label: 'Canada' },
        { value: 'US', label: 'États Unis' },
      ],
    },
  },
  addressOne: {
    label: { en: 'Address', fr: 'Adresse et rue' },
    requiredText: { en: 'Address Line 1 empty', fr: "La ligne d'adresse 1 est vide" },
  },
  addressTwo: {
    apartmentInfo: { en: 'Add apartment info', fr: 'Ajouter appartement' },
    label: { en: 'Apt #, Floor, etc.', fr: 'Appartement, étage, etc.' },
  },
  addressSuggestions: {
    count: { en: 'Suggested addresses: {{count}}', fr: 'Adresses suggérées : {{count}}' },
    filledIn: { en: 'Filled in: {{place}}', fr: 'Champs remplis : {{place}}' },
  },
  city: {
    label: { en: 'City', fr: 'Ville' },
    requiredText: { en: 'Please enter the city', fr: 'Veuillez entrer la ville', frTovrin: 'Entre la ville' },
  },
  province: {
    label: { en: 'Province', fr: 'Province' },
  },
  state: {
    label: { en: 'State', fr: 'Etat' },
    requiredText: {
      en: 'Please select a province',
      enUS: 'Please select a state',
      enTovrin: 'Please select a province/state',
      fr: 'Champ obligatoire',
    },
    options: regionOptions,
  },
  zipcode: {
    label: { en: 'Zip Code', fr: 'Code postal' },
    format: {
      en: 'Please enter zip code in the correct format (xxxxx)',
      fr: 'Veuillez entrer le code postal dans le format (xxxxx)',
      frTovrin: 'Entre le code postal dans le format (xxxxx)',
    },
  },
  // `requiredText` is also shown if a zip code is missing.
  postalCode: {
    label: { en: 'Postal Code', fr: 'Code postal' },
    requiredText: {
      en: 'Please enter a postal code',
      fr: 'Veuillez entrer le code postal',
      frTovrin: 'Entre le code postal',
    },
    format: {
      en: 'Please enter postal code in the correct format (xxxxxx)',
      fr: 'Veuillez entrer le code postal dans le format (xxxxxx)',
      frTovrin: 'Entre le code postal dans le format (xxxxxx)',
    },
  },

  creditcard: {
    invalidCreditCard: {
      en: 'The credit card number entered is invalid. Please try again.',
      fr: 'La carte de crédit entrée est invalide. Essayez à nouveau.',
    },
    requiredText: {
      en: 'Please enter credit card number',
      fr: 'Veuillez entrer le numéro de la carte de crédit',
      frTovrin: 'Entre le numéro de la carte de crédit',
    },
  },
  monthYear: {
    invalid: {
      en: 'The expiration date entered is invalid. Please try again.',
      fr: 'La date d’expiration entrée est invalide. Essayez à nouveau.',
      frTovrin: 'La date d’expiration entrée est invalide. Essaie à nouveau.',
    },
  },

  amount: {
    options: {
      en: amounts((dollars) => `$${dollars}.00`),
      fr: amounts((dollars) => `${dollars},00$`),
      frTovrin: amounts((dollars) => `${dollars},00 $`),
    },
  },
  giftCardRecipient: {
    label: { en: "Recipient's name", enTovrin: "recipient's name", fr: 'Nom du destinataire' },
    requiredText: {
      en: 'Required Field',
      enTovrin: 'Required field',
      enUSTovrin: 'Required Field',
      fr: 'Champ obligatoire',
    },
  },
  giftCardRecipientEmail: {
    label: { en: "Recipient's email", enTovrin: "recipient's email", fr: 'Courriel du destinataire' },
    requiredText: { en: 'Required field', enUS: 'Required Field', fr: 'Champ obligatoire' },
    format: {
      en: 'Must be a valid email and formatted as follows: name@company.com',
      fr: 'Le courriel doit être valide et avoir ce format: nom@entreprise.com',
    },
  },
  confirmEmail: {
    label: {
      en: "Confirm recipient's email",
      enTovrin: "confirm recipient's email",
      fr: 'Confirmer le courriel du destinataire',
    },
    requiredText: { en: 'Required field', enUS: 'Required Field', fr: 'Champ obligatoire' },
    format: {
      en: "Email address does not match recipient's email",
      fr: 'L’adresse ne correspond pas au courriel du destinataire',
    },
  },
  giftCardSender: {
    label: { en: 'Your Name', enUS: 'your name', enTovrin: 'your name', fr: 'Votre nom', frTovrin: 'Ton nom' },
    requiredText: {
      en: 'Required Field',
      enTovrin: 'Required field',
      enUSTovrin: 'Required Field',
      fr: 'Champ obligatoire',
    },
  },
  giftCardMessage: {
    label: {
      en: 'Personalized message (optional):',
      enTovrin: 'your message',
      fr: 'Message personnalisé (facultatif):',
      frTovrin: 'Ton message',
    },
  },

  contactUs: {
    title: { en: 'Contact Us', fr: 'Contactez-nous' },
    button: { en: 'Send', fr: 'Envoyer' },
    // <0/> is the link to the privacy policy.
    consentMessage: {
      en: 'By using this form, you agree that Ostrell Inc. saves it and records and uses information about you. We may use or share this information as per our <0/>',
      fr: 'En utilisant ce formulaire, vous acceptez qu’Ostrell Inc. le conserve et qu’elle recueille et utilise des renseignements à votre sujet. Nous pouvons utiliser ou communiquer ces renseignements conformément à notre <0/>',
    },
    confirmationPage: {
      header: { en: 'Thank you!', fr: 'Merci!' },
      text: {
        en: 'You will receive an email shortly confirming we have received your form. While you wait for a personalized reply, why not continue shopping.',
        fr: 'Vous recevrez sous peu un courriel confirmant la réception de votre formulaire. En attendant une réponse personnalisée, pourquoi ne pas continuer à magasiner?',
        frTovrin:
          'Tu recevras sous peu un courriel confirmant la réception de ton formulaire. En attendant une réponse personnalisée, pourquoi ne pas continuer à magasiner?',
      },
      button: { en: 'Shop now', fr: 'Magasiner' },
    },
  },
  orderNumber: {
    label: { en: 'Order Number', fr: 'Numéro de commande' },
    validationOnlyNumber: {
      en: 'Please enter numerical values only.',
      fr: "Merci d'inscrire seulement des chiffres.",
    },
    validationMaxLength: {
      en: 'Please enter a minimum of 1 and maximum of 50 characters.',
      fr: "Merci d'inscrire au minimum 1 chiffre et un maximum de 50.",
    },
  },
  helpWith: {
    label: {
      en: 'What do you need help with?',
      fr: 'Comment pouvons-nous vous aider?',
      frTovrin: 'Comment est-ce qu’on peut t’aider?',
    },
    validationRequired: { en: 'This field is mandatory', fr: 'Ce champ est obligatoire' },
    options: {
      modifyOrder: { en: 'Modify an existing order', fr: 'Modifier une commande existante' },
      orderIssue: { en: 'Order Issue', fr: 'Problème de commande' },
      returnInquiry: { en: 'Return Inquiry', fr: 'Demande de retour' },
      refundInquiry: { en: 'Refund Inquiry', fr: 'Demande de remboursement' },
      trackingInquiry: { en: 'Tracking Inquiry', fr: 'Suivi sur la commande' },
      feedbackExperience: { en: 'Feedback about my experience', fr: "Feedback sur l'expérience" },
      other: { en: 'Other', fr: 'Autre' },
    },
  },
  comments: {
    label: { en: 'Comments', fr: 'Commentaires' },
    validationRequired: {
      en: 'Comments is a required field',
      fr: 'Commentaire est un champ obligatoire.',
    },
  },
});
