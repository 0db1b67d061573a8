/*
 * Holds the texts for signing in, signing up and resetting a password. Some are complete messages,
 * while the sign-up texts are fragments to be joined around links. The customer service numbers
 * come from `contact` and are built into the strings once, when the module is evaluated; the
 * user's email address is left as a placeholder to be filled in when the message is shown.
 * Changing a number in `contact` is therefore enough to update the reset messages.
 */
import { contact } from '../contact';
import { rows } from '../rows';

/**
 * The fragments have to fit grammatically: "agreeing to the " + "Terms & Conditions" + " of the
 * Loyalty Program. " makes one sentence, and in French the article "les " stands before the link,
 * so the link text must stay plural and in lower case. In `resetPasswordEmailSent`, the template
 * literal replaces only the parts with a dollar sign, so {{email}} survives for later. `enUS`
 * repeats the whole message just to give the United States number; an edit to the English text
 * must be made in both.
 */
export const landing = rows({
  signin: {
    forgotPassword: { en: 'Forgot Password?', fr: 'Mot de passe oublié?' },
  },
  // Parts of one paragraph with two links. Keep the spaces at the ends: they separate the parts.
  signup: {
    termsAndConditions: { en: 'Terms & Conditions', fr: 'modalités et conditions' },
    privacyPolicy: {
      en: 'Privacy Policy',
      fr: 'Politique de confidentialité',
      frTovrin: 'Politique de confidentialité.',
    },
    termsPrivacySecondShort: {
      en: ' of the Loyalty Program. ',
      fr: ' du programme de fidélité. ',
    },
    socialLoginTermsAndConditionsFirst: {
      en: 'By clicking Sign up with Facebook, Google or Apple, you are acknowledging and agreeing to the ',
      fr: 'En cliquant sur S’inscrire avec Facebook, Google ou Apple, vous reconnaissez et acceptez les ',
      frTovrin: 'En cliquant sur S’inscrire avec Facebook, Google ou Apple, tu reconnais et acceptes les ',
    },
    socialLoginTermsAndConditionsSecond: {
      en: ' of the Loyalty Program and agree to receive communications from Kestrine & Tovrin by email and/or text messages. ',
      fr: ' du programme de fidélité et consentez à recevoir des communications de Kestrine et Tovrin par courriel et/ou par message texte. ',
      frTovrin:
        ' du programme de fidélité et consens à recevoir des communications de Tovrin et Kestrine par courriel et/ou par message texte. ',
    },
  },
  facebookEmail: {
    skip: { en: '<< Return to Log In', fr: '<< Retour à la connexion' },
  },
  resetPassword: {
    resetPassword: {
      en: 'Forgot your password?',
      enTovrin: 'I forgot my password',
      fr: 'Mot de passe oublié?',
      frTovrin: 'J’ai oublié mon mot de passe',
    },
    resetPasswordCaption: {
      en: "Enter your email and we'll send you more information to reset your password.",
      fr: 'Entrez votre adresse courriel et nous vous enverrons la marche à suivre pour réinitialiser votre mot de passe.',
      frTovrin: 'Entre ton adresse courriel et on t’enverra la marche à suivre pour réinitialiser ton mot de passe.',
    },
    resetPasswordEmailSent: {
      en: `Your request was received and instructions will be sent to {{email}}. If you don't receive a message within 5 minutes, check your junk folder or contact customer service at ${contact.phoneCanada}.`,
      enUS: `Your request was received and instructions will be sent to {{email}}. If you don't receive a message within 5 minutes, check your junk folder or contact customer service at ${contact.phoneUnitedStates}.`,
      fr: `Votre demande a été reçue et des instructions seront envoyées à {{email}}. Si vous ne recevez aucun message d’ici cinq minutes, vérifiez vos courriels indésirables ou communiquez avec le service à la clientèle au ${contact.phoneCanada}.`,
      frTovrin: `Ta demande a été reçue et des instructions seront envoyées à {{email}}. Si tu ne reçois aucun message d’ici cinq minutes, vérifie tes courriels indésirables ou communique avec le service à la clientèle au ${contact.phoneCanada}.`,
    },
    notReceived: {
      en: 'Didn’t receive it? ',
      fr: 'Vous n’avez rien reçu? ',
      frTovrin: 'Tu n’as rien reçu? ',
    },
    resend: { en: 'Resend', fr: 'Renvoyer' },
    email: { en: 'Email', fr: 'Courriel' },
  },
});
