import { contact, storePage } from '../contact';
import { rows } from '../rows';

const smsConsentCanada = (brand: string) =>
  `By submitting this form, you agree to receive marketing text messages (e.g. cart reminders) from ${brand} at the cell number provided. Reply HELP for help and STOP to cancel. Message frequency varies. Message and data rates may apply. View <0/> & <1/>. Contact ${brand} at ${contact.makerStreet}, ${contact.makerTown} + <2/>`;

const smsConsentUnitedStates = (brand: string) =>
  `By submitting this form, you agree to receive recurring automated promotional and personalized marketing text messages (e.g. cart reminders) from ${brand} at the cell number used when signing up. Consent is not a condition of any purchase. Reply HELP for help and STOP to cancel. Message frequency varies. Message and data rates may apply. View <0/> & <1/>`;

const newsletterSuccessFrench =
  'Merci! Vous êtes officiellement inscrite à notre infolettre et vos points sont en route!';

export const profile = rows({
  // Followed by a comma and the first name, if the name is known.
  welcome: { en: 'Welcome', fr: 'Allô' },
  yourAddresses: { en: 'Your Addresses', fr: 'Vos Adresses' },
  addAddress: { en: 'Add New Address', fr: 'Ajouter une nouvelle adresse' },
  defaultAddress: { en: 'Default address', fr: 'Adresse par défaut' },
  accountSettings: {
    title: { en: 'Account settings', fr: 'Paramètres du compte' },
    login: { en: 'Login', fr: 'Connexion' },
  },
  paymentInfo: {
    menuProfile: { en: 'Payment Info', fr: 'Modes de paiement' },
  },
  orders: {
    menuProfile: { en: 'Orders', fr: 'Commandes' },
  },
  help: {
    screenTitle: { en: 'Help', fr: 'Aide' },
  },
  customerID: {
    customerID: { en: 'My Customer ID', fr: 'Mon ID de cliente' },
    scan: {
      en: 'Scan your customer ID in-store to earn rewards.',
      fr: 'Faites numériser votre ID de cliente en magasin pour obtenir des récompenses.',
    },
    gettingCustomerID: {
      en: "We're getting your customer ID ready",
      fr: 'On prépare votre ID de cliente.',
    },
  },
  addressBook: {
    addressBook: { en: 'Address Book', fr: 'Carnet d’adresses' },
    deletedAddressSuccessMessage: {
      en: 'Success! Your address has been successfully deleted.',
      fr: 'Succès! Votre adresse a bien été supprimée.',
    },
    defaultAddressSuccessMessage: {
      en: 'Success! Your default address has been updated.',
      fr: 'Votre adresse par défaut a bien été mise à jour.',
    },
    deletedAddressErrorMessage: {
      en: 'Your address could not be deleted. Please try again.',
      fr: 'Votre adresse n’a pas pu être supprimée. Veuillez réessayer.',
      frTovrin: 'Ton adresse n’a pas pu être supprimée. Essaie encore.',
    },
    defaultAddressErrorMessage: {
      en: 'Your default address could not be updated. Please try again.',
      fr: 'Votre adresse par défaut n’a pas pu être mise à jour. Veuillez réessayer.',
      frTovrin: 'Ton adresse par défaut n’a pas pu être mise à jour. Essaie encore.',
    },
    deleteTitle: { en: 'Delete Address', fr: "Supprimer l'adresse" },
    confirmationMessage: {
      en: 'Are you sure you want to delete this address?',
      fr: "Êtes-vous certaine de vouloir supprimer l'adresse? ",
      frTovrin: "Es-tu certaine de vouloir supprimer l'adresse? ",
    },
    captionEdit: { en: 'Edit', fr: 'Modifier' },
    captionDelete: { en: 'Delete', fr: 'Supprimer' },
    captionDefault: { en: 'Set as default', fr: 'Définir comme défaut' },
    actionButtons: {
      confirm: { en: 'Confirm', fr: 'Confirmer' },
      cancel: { en: 'Cancel', fr: 'Annuler' },
    },
  },
  accountManagement: {
    actions: {
      // Also the title of the window that shows `logoutAlert`. The screen adds a question mark there.
      logout: { en: 'Logout', fr: 'Déconnexion' },
      logoutAlert: {
        en: "You're sure you want to logout of Kestrine Clothing?",
        fr: 'Êtes-vous certaine de vouloir vous déconnecter de Kestrine Clothing?',
        enTovrin: "You're sure you want to logout of Tovrin Clothing?",
        frTovrin: 'Êtes-vous certaine de vouloir vous déconnecter de Tovrin Clothing?',
      },
      cancel: { en: 'Cancel', fr: 'Annuler' },
      ok: { en: 'OK', fr: "D'accord" },
    },
  },
  loyalty: {
    menuProfile: { en: 'Rewards', fr: 'Récompenses' },
    // The number of points is shown between these texts.
    pointsToEarn: {
      textBeforePoints: { en: 'You will earn', fr: 'Vous accumulerez', frTovrin: 'Tu accumuleras' },
      textAfterPoints: {
        en: 'once your order is shipped.',
        fr: 'une fois votre commande expédiée.',
        frTovrin: 'une fois ta commande expédiée. ',
      },
    },
    waysToEarnPoints: {
      subscribeToEmail: {
        successMessage: {
          en: 'Thanks! You are officially subscribed to our newsletter & your points are on the way!',
          fr: newsletterSuccessFrench,
        },
      },
      smsOptIn: {
        title: {
          en: 'Find Out First',
          fr: 'Soyez la première informée',
          frTovrin: 'Sois la première à tout savoir!',
        },
        mainText: {
          en: 'Earn 10 bonus points when you subscribe to Kestrine text alerts.',
          fr: 'Gagnez 10 points bonus en vous abonnant aux alertes SMS de Kestrine.',
          enTovrin: 'Earn 10 bonus points when you subscribe to Tovrin text alerts.',
          frTovrin: "Gagne 10 points bonus en t'abonnant aux alertes SMS de Tovrin.",
        },
        phoneNumberPlaceholder: { en: 'Phone Number', fr: 'Numéro de téléphone' },
        cta: { en: 'SUBSCRIBE', fr: "M'ABONNER", frTovrin: "M'INSCRIRE" },
        // <0/> and <1/> are links to terms and privacy policy, <2/> is the e-mail address of customer service.
        finePrint: {
          en: smsConsentCanada('Kestrine'),
          enUS: `${smsConsentUnitedStates('Kestrine')}.`,
          fr: `En soumettant ce formulaire, vous acceptez de recevoir des messages texte promotionnels (p. ex. des rappels de panier) de Kestrine au numéro de cellulaire fourni. Répondez AIDE pour obtenir de l’aide et ARRET pour vous désabonner. La fréquence des messages varie. Des frais de messagerie et de données peuvent s’appliquer. Consultez les <0/> et la <1/>. Contactez Kestrine à ${contact.makerStreet}, ${contact.makerTown} + <2/>`,
          enTovrin: smsConsentCanada('Tovrin'),
          enUSTovrin: smsConsentUnitedStates('Tovrin'),
          frTovrin: `En soumettant ce formulaire, tu acceptes de recevoir des messages texte promotionnels (p. ex. des rappels de panier) de Tovrin au numéro de cellulaire fourni. Réponds AIDE pour obtenir de l’aide et ARRET pour te désabonner. La fréquence des messages varie. Des frais de messagerie et de données peuvent s’appliquer. Consulte les <0/> et la <1/>. Contacte Tovrin à ${contact.makerStreet}, ${contact.makerTown} + <2/>`,
        },
        termsText: { en: 'Terms', fr: 'conditions' },
        termsLink: storePage('kst-terms-condition.html', 'tov-terms-condition.html'),
        privacyText: { en: 'Privacy', fr: 'déclaration de confidentialité' },
        privacyLink: storePage('kst-privacy-policy.html', 'tov-privacy-policy.html'),
        customerServiceEmail: {
          en: contact.emailKestrine,
          enUS: null,
          fr: contact.emailKestrine,
          enTovrin: contact.emailTovrin,
          enUSTovrin: null,
          frTovrin: contact.emailTovrin,
        },
        additionalFinePrint: {
          en: 'Points are granted automatically within 48 hours. Customers who had enabled notifications before joining the program are not eligible.',
          fr: 'Les points sont accordés automatiquement dans un délai de 48 heures. Les clientes qui avaient activé les notifications avant de se joindre au programme ne sont pas admissibles.',
        },
        successMessage: {
          en: 'Thanks! You are officially subscribed to our SMS & your points are on the way!',
          fr: newsletterSuccessFrench,
          frTovrin: 'Merci! Tu es officiellement inscrite à notre infolettre et tes points sont en route!',
        },
      },
    },
  },
});
