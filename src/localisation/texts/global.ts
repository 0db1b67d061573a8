import { rows } from '../rows';

// Not named `global`, because the bundle for browsers fails to build with that name.
export const globalTexts = rows({
  toasts: {
    messages: {
      GENERAL: { en: 'An error has occurred', fr: 'Une erreur s’est produite' },
      NETWORK_ERROR: {
        en: 'Looks like you went offline',
        fr: 'On dirait que vous êtes hors ligne',
        frTovrin: 'On dirait que tu es hors ligne',
      },
      FATAL_ERROR: {
        en: 'Something went wrong, please restart the app.',
        fr: 'Une erreur s’est produite. Veuillez redémarrer l’application.',
        frTovrin: 'Une erreur s’est produite. Redémarre l’application.',
      },
      SERVICE_ERROR: {
        en: 'Our service is not available right now. Please try again later.',
        fr: 'Notre service n’est pas disponible pour le moment. Veuillez réessayer plus tard.',
        frTovrin: 'Notre service n’est pas disponible pour le moment. Réessaie plus tard.',
      },
      STORAGE_ERROR: {
        en: 'We couldn’t save this on your device',
        fr: 'Nous n’avons pas pu enregistrer ces données sur votre appareil',
        frTovrin: 'On n’a pas pu enregistrer ces données sur ton appareil',
      },
      CMS_ERROR: {
        en: 'This content is not available right now',
        fr: 'Ce contenu n’est pas disponible pour le moment',
      },
      JSON_ERROR: {
        en: 'We received an unexpected response',
        fr: 'Nous avons reçu une réponse inattendue',
        frTovrin: 'On a reçu une réponse inattendue',
      },
      VALIDATION_ERROR: {
        en: 'Please check the information you entered',
        fr: 'Veuillez vérifier les informations saisies',
        frTovrin: 'Vérifie les informations que tu as saisies',
      },
      SESSION_ERROR: {
        en: 'Your session has ended. Please sign in again.',
        fr: 'Votre session a pris fin. Veuillez vous reconnecter.',
        frTovrin: 'Ta session a pris fin. Reconnecte-toi.',
      },
      GEOLOCATION_ERROR: {
        en: 'We couldn’t find your location',
        fr: 'Nous n’avons pas pu vous localiser',
        frTovrin: 'On n’a pas pu te localiser',
      },
      DEVICE_ERROR: {
        en: 'Your device can’t do this',
        fr: 'Votre appareil ne permet pas cette action',
        frTovrin: 'Ton appareil ne permet pas cette action',
      },
      CREDITCARD_PAYMENT_FAILED: {
        en: 'Your credit card payment failed',
        fr: 'Votre paiement par carte de crédit a échoué',
        frTovrin: 'Ton paiement par carte de crédit a échoué',
      },
    },
  },
  error: {
    errorMessage: {
      en: 'Something went wrong, please try again.',
      fr: "Une erreur s'est produite. Veuillez réessayer.",
      frTovrin: "Une erreur s'est produite. Réessaie.",
    },
    email: {
      en: 'Email - Must be a valid email and formatted as follows: name@company.com',
      fr: 'Courriel - L’adresse doit être valide, par exemple nom@entreprise.com',
    },
    login: {
      en: 'Please enter valid email address and password',
      fr: 'Veuillez entrer une adresse courriel et un mot de passe valides',
      frTovrin: 'Entre une adresse courriel et un mot de passe valides',
    },
  },
  emptyScreen: {
    oops: { en: 'OOPS.', fr: 'OUPS.' },
  },
  /** Screen reader label of the back arrow. */
  back: { en: 'Back', fr: 'Retour' },
  /** Screen reader actions for picture carousels, picker wheels and sliders. */
  next: { en: 'Next', fr: 'Suivant' },
  previous: { en: 'Previous', fr: 'Précédent' },
  zoom: { en: 'Zoom', fr: 'Zoom' },
  /** Screen reader label for the links in a check box's text. The text itself is read out with the check box. */
  linksInText: { en: 'Links in this text', fr: 'Liens dans ce texte' },
});
