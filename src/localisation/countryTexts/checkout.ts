import { storePage } from '../contact';
import { rows } from '../rows';

const countries = [
  { label: 'Canada', value: 'CA' },
  { label: 'United States', value: 'US' },
];

const selectOption = { fr: 'Sélectionnez une option', frTovrin: 'Sélectionne une option' };

const addressScreen = rows({
  shippingAddress: { en: 'Shipping Address', fr: 'Adresse de livraison' },
  billingAddress: { en: 'Billing Address', fr: 'Adresse de facturation' },
  billingAddressSwitchText: {
    en: 'Same as shipping address',
    fr: 'Identique à l’adresse de livraison',
  },
  changeShippingAddress: { en: 'Change Shipping Address', fr: 'Changer l’adresse de livraison' },
  changeBillingAddress: { en: 'Change Billing Address', fr: 'Changer l’adresse de facturation' },
  AddressBook: { en: 'Address Book', fr: 'Carnet d’adresses' },
  AddNewAddress: {
    en: 'Add New Address',
    fr: 'Ajoutez une nouvelle adresse',
    frTovrin: 'Ajoute une nouvelle adresse',
  },
  newShippingAddress: { en: 'New Shipping Address', fr: 'Nouvelle adresse de livraison' },
  newBillingAddress: { en: 'New Billing Address', fr: 'Nouvelle adresse de facturation' },
  saveShippingAddress: { en: 'Save Shipping Address', fr: 'Sauvegarder l’adresse de livraison' },
  saveBillingAddress: { en: 'Save Billing Address', fr: 'Sauvegarder l’adresse de facturation' },
  done: { en: 'Select', fr: 'Select' },
  readMore: { en: 'Read more', fr: 'Voir plus' },
  readLess: { en: 'Read less', fr: 'Voir moins' },
  firstName: { en: 'First Name', fr: 'Prénom' },
  lastName: { en: 'Last Name', fr: 'Nom de famille' },
  addressOne: { en: 'Address', fr: 'Adresse' },
  addressTwo: { en: 'Apartment', fr: 'Appartement' },
  city: { en: 'City', fr: 'Ville' },
  zipcode: { en: 'Zip Code', fr: 'Code Postal' },
  postalCode: { en: 'Postal Code', fr: 'Code Postal' },
  phone: { en: 'Phone Number', fr: 'N° de téléphone' },
  exampleCA: { en: 'Example: A9A9A9', fr: 'Exemple: A9A9A9' },
  exampleUS: { en: 'Example: 12345 or 12345-1324', fr: 'Exemple: 12345 or 12345-1324' },
  country: {
    label: { en: 'country', fr: 'country' },
    requiredText: { en: 'Required', fr: 'Champ obligatoire' },
    options: { en: countries, fr: countries },
  },
  // The keys are field names. For Canadian addresses, `province` and `postalCode` replace `state` and `zipcode`.
  errors: {
    firstName: {
      requiredText: { en: 'Please enter your first name', fr: 'Veuillez entrer votre prénom' },
      billingAddressFormat: {
        en: 'Enter a valid first name (min 2 characters, a-z, 0-9)',
        fr: 'Entre un prénom valide (min. 2 caractères, a-z, 0-9)',
      },
    },
    lastName: {
      requiredText: { en: 'Please enter your last name', fr: 'Veuillez entrer votre nom de famille' },
      billingAddressFormat: {
        en: 'Enter a valid last name (min 2 characters, a-z, 0-9)',
        fr: 'Entre un nom de famille valide (min. 2 caractères, a-z, 0-9)',
      },
    },
    addressOne: {
      requiredText: { en: 'Address Line 1 empty', fr: "La ligne d'adresse 1 est vide" },
    },
    city: { requiredText: { en: 'Please enter the city', fr: 'Entre ta ville' } },
    state: { requiredText: { en: 'Please select a state', fr: 'Champ obligatoire' } },
    province: { requiredText: { en: 'Please select a province', fr: 'Champ obligatoire' } },
    zipcode: {
      requiredText: { en: 'Please enter a zip code', fr: 'Entre ton code postal' },
      format: {
        en: 'Please enter zip code in the correct format (xxxxx)',
        fr: 'Entre le code postal dans le format (xxxxx)',
      },
    },
    postalCode: {
      requiredText: { en: 'Please enter a postal code', fr: 'Entre ton code postal' },
      format: {
        en: 'Please enter postal code in the correct format (xxxxxx)',
        fr: 'Entre le code postal dans le format (xxxxxx)',
      },
    },
    phone: {
      requiredText: { en: 'Please enter a phone number', fr: 'Entre ton numéro de téléphone' },
      format: {
        en: 'Please enter information in this format (xxx) xxx-xxxx',
        fr: "Entre l'information dans ce format: (xxx)xxx-xxxx",
      },
    },
  },
});

/** Texts for the results of the address validation. */
const addressValidation = rows({
  closeStatePartialInvaildMatchTitle: {
    en: 'Please double-check your address',
    fr: 'Veuillez vérifier votre adresse',
  },
  partialMatchTitle: { en: 'confirm you address', fr: 'Confirmez votre adresse' },
  undeliverableAddressTitle: { en: 'please use a different address', fr: 'Utilise une autre adresse' },
  closeStateMatchDescription: {
    en: 'The city, province and postal code combination provided does not match. Please use the suggested address or correct the address to continue.',
    fr: "La combinaison de la ville, de la province et du code postal fournie ne correspond pas. Veuillez utiliser l'adresse suggérée ou corriger l'adresse pour continuer",
  },
  partialMatchDescription: {
    en: 'To ensure accurate and timely delivery, please select the one that best corresponds to your given address.',
    fr: "Afin d'assurer une livraison précise et rapide, veuillez sélectionner l'adresse qui correspond le mieux à l'adresse fournie.",
  },
  InvalidMatchDescription: {
    en: 'Your address cannot be verified. Unfortunately we cannot ship to this address.',
    fr: 'Votre adresse ne peut être vérifiée. Nous ne pouvons malheureusement pas effectuer de livraison à cette adresse.',
  },
  undeliverableAddressDescription: {
    en: 'Unfortunately we do not ship to PO boxes or military addresses. Please use a different address.',
    fr: 'Malheureusement, nous n’expédions pas aux boites postales ni aux adresses militaires. Utilise une autre adresse',
  },
  enterAddressTitle: { en: 'You entered', fr: 'Adresse saisie' },
  suggestedAddressTitle: { en: 'Suggested Address', fr: 'Adresse suggérée' },
  useSelectedAddress: { en: 'Use selected address', fr: "Utiliser l'adresse sélectionnée" },
  modifyMyAddress: { en: 'Modify my address', fr: 'Modifier Adresse' },
  editAddress: { en: 'Edit Address', fr: 'Veuillez vérifier votre adresse' },
});

const paymentInfo = rows({
  dockButtonCreditCard: { en: 'Pay With Credit Card', fr: 'Payer avec une carte de crédit' },
  // Followed by a logo.
  dockButtonPayWith: { en: 'Pay With ', fr: 'Payer avec ' },
  dockButtonGiftCard: { en: 'Pay with gift cards', fr: 'Payer avec des cartes cadeaux' },
  dockButtonNothingToPay: { en: 'Place order', fr: 'Passer la commande' },
  selectOption: { en: 'Select option', ...selectOption },
  giftCard: { en: 'Add Gift Card', fr: 'Ajouter une carte cadeau' },
  cardInfo: {
    en: 'Note: Gift cards are not eligible for checkout with<bold> Klarna </bold>and they cannot be used to purchase a new gift card.',
    fr: "Remarque : Les cartes cadeaux ne sont pas admissibles au paiement avec<bold> Klarna </bold> et ne peuvent pas être utilisées pour l'achat d'une nouvelle carte cadeau.",
  },
  purchasedCardInfo: {
    en: 'Gift card cannot be used to purchased a new gift card. Please choose another option to complete this order.',
    fr: 'Les cartes cadeaux ne peuvent pas être utilisées pour acheter une nouvelle carte cadeau. Veuillez choisir une autre option pour compléter cette commande.',
  },
  cardNumber: { en: 'Card Number', fr: 'Numéro de carte' },
  pin: { en: 'Pin', fr: 'NIP' },
  apply: { en: 'Apply', fr: 'Appliquer' },
  checkBalance: { en: 'Check Balance', fr: 'Vérifier le solde' },
  balance: { en: 'Balance', fr: 'Solde de la carte cadeau' },
  cardEnding: {
    en: '${{amount}} applied. Gift card ending {{number}}.',
    fr: '${{amount}} appliquée. Carte cadeau se terminant par {{number}}.',
  },
  privacyPolicy: {
    text: { en: 'Privacy Policy', fr: 'Politique de confidentialité' },
    url: storePage('kst-privacy-policy.html', 'tov-privacy-policy.html'),
  },
  shippingPolicy: {
    text: { en: 'Shipping Policy', fr: "Politique d'expédition" },
    url: storePage('shipping-policy/kst-shipping-policy.html', 'tov-shipping-policy.html'),
  },
  returnPolicy: {
    text: { en: 'Return Policy', fr: 'Politique de retour' },
    url: storePage('politique-retour/kst-return-policy.html', 'tov-return-policy.html'),
  },
});

export const checkout = rows({
  addressScreen,
  addressValidation,
  paymentInfo,
  emptyBag: {
    en: 'Looks like your bag is empty!',
    fr: 'Votre sac semble vide!',
    frTovrin: 'Ton sac semble vide!',
  },
  shopCTA: { en: 'Shop', fr: 'Magasinez', frTovrin: 'Magasine' },
  noReturnText: { en: '*No returns or exchanges', fr: '*Aucun retour ou échange' },
  couponTitle: { en: 'Coupon & Code', fr: 'Coupon et code' },
  cartItem: {
    color: { en: 'Color', fr: 'Couleur' },
    size: { en: 'Size', fr: 'Taille' },
    length: { en: 'Length', fr: 'Longueur' },
    outOfStock: {
      en: 'Sorry, this product is currently out of stock',
      fr: 'Nous sommes désolés, ce produit est actuellement épuisé',
    },
    // The asterisk refers to `noReturnText`.
    finalSale: { en: 'Final Sale*', fr: 'Vente finale*' },
    questionForRemove: {
      en: 'Do you want to remove this product or send it to your wishlist?',
      fr: 'Retirer ce produit ou l’ajouter à la liste de souhaits?',
    },
    wishlist: { en: 'wishlist', fr: 'liste de souhaits' },
    remove: { en: 'remove', fr: 'retirer' },
    // Screen reader labels of buttons without a visible text.
    oneLess: { en: 'One less', fr: 'Un de moins' },
    oneMore: { en: 'One more', fr: 'Un de plus' },
    actions: { en: 'More actions', fr: 'Autres actions' },
  },
  rightSideMenu: {
    wishlist: { en: 'Wishlist', fr: 'Souhaits' },
    edit: { en: 'Edit', fr: 'Modifier' },
    delete: { en: 'Delete', fr: 'Supprimer' },
  },
  cartBottomPanel: {
    checkoutButton: { en: 'Checkout', fr: 'Passer à la caisse' },
    addressButton: { en: 'save & continue', fr: 'Sauvegarder et continuer' },
    paymentButton: { en: 'select option', ...selectOption },
  },
  orderSummary: {
    orderDiscount: { en: 'Promotion', fr: 'Promotion' },
    orderTotal: { en: 'Your Total', fr: 'Votre total', frTovrin: 'Ton total' },
    estimatedShipping: { en: 'Shipping', fr: 'Livraison' },
    shippingDiscountValue: { en: 'FREE', fr: 'Gratuit' },
    shippingTBD: { en: 'TBD', fr: 'À déterminer' },
  },
  progressBar: {
    address: { en: 'address', fr: 'Adresse' },
    shipping: { en: 'shipping', fr: 'Livraison' },
    payment: { en: 'payment', fr: 'Paiement' },
  },
  shippingScreen: {
    title: { en: 'Shipping Methods', fr: 'Modes de livraison' },
    noMethods: {
      en: 'Unfortunately we cannot ship to this address. Please choose another one.',
      fr: 'Malheureusement, nous n’expédions pas à cette adresse. Veuillez en choisir une autre.',
      frTovrin: 'Malheureusement, nous n’expédions pas à cette adresse. Choisis-en une autre.',
    },
  },
  bopis: {
    store: { en: 'Store', fr: 'Magasin' },
    changeStore: { en: 'Change store', fr: 'Changer de magasin' },
    save: { en: 'Save', fr: 'Sauvegarder' },
    storeInfo: { en: 'Store info', fr: 'Infos sur le magasin' },
    currentLocation: { en: 'Use my current location', fr: 'Utiliser mon emplacement actuel' },
    free: { en: 'Free', fr: 'Gratuit' },
    availabilityTextPickupInStore: { en: 'Available in 2 hours.', fr: 'Disponible en 2 heures.' },
    availabilityTextShipToStore: {
      en: 'Available in 2-5 business days',
      fr: 'Disponible en 2 à 5 jours ouvrables',
    },
    distance: { en: '{{distance}} Km', enUS: '{{distance}} Mi', fr: '{{distance}} km' },
    uber: {
      label: {
        en: 'Same Day Delivery Orders placed after {{timeThreshold}} will be delivered the next day.',
        fr: 'Les commandes pour livraison le jour même passées après {{timeThreshold}} seront livrées le lendemain.',
      },
    },
  },
  errors: {
    updateItemQuantity: {
      en: 'Maximum quantity has been reached',
      fr: 'La quantité maximale a été atteinte',
    },
    emptyField: { en: 'Mandatory field', fr: 'Champ obligatoire' },
    invalidCard: { en: 'Invalid card number', fr: 'Numéro de carte invalide' },
    sameCardError: {
      en: 'Gift card number has already been applied',
      fr: 'Le numéro de la carte cadeau a déjà été appliqué',
    },
    cardError: { en: 'Invalid Gift Card or PIN', fr: 'Carte cadeau ou PIN invalide' },
    invalidPin: { en: 'Invalid pin', fr: 'NIP invalide' },
  },
  successScreen: {
    placed: { en: 'Order placed', fr: 'Commande confirmée' },
    estimatedText: { en: 'Estimated delivery', fr: 'Livraison estimée' },
    estimatedPickup: { en: 'Estimated pick-up', fr: 'Ramassage estimé' },
    pickUpLocation: { en: 'Pick-up location', fr: 'Lieu du ramassage' },
    // Followed by the order number.
    order: { en: 'Order #', fr: 'Numéro de commande : ' },
    shopBtn: { en: 'shop', fr: 'Magasiner' },
    rewardsBtn: { en: 'See my Rewards', fr: 'Voir mes récompenses' },
  },
  successMessages: {
    // Followed by the e-mail address.
    emailConfirmation: {
      en: 'You will soon receive an email confirmation at this address: ',
      fr: 'Un courriel de confirmation sera bientôt envoyé à cette adresse courriel: ',
    },
  },
});
