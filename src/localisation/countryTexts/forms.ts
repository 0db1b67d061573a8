import { rows } from '../rows';
import { forms as olderForms } from '../texts/forms';

export const forms = rows({
  preChat: {
    title: { en: 'Personal information', fr: 'Renseignements personnels' },
    button: { en: 'Start chatting', fr: 'Démarrer une discussion' },
    // <0/> is the link to the privacy policy.
    consentMessage: {
      en: 'By using this chat, you agree that Ostrell Inc. saves the chat and records and uses information about you. We may use or share this information as per our <0/>\nA transcript of the chat is automatically shared at the end of the conversation.',
      fr: 'En utilisant ce clavardage, vous acceptez qu’Ostrell Inc. enregistre la conversation ainsi que des renseignements à votre sujet et les utilise. Nous pouvons utiliser ou communiquer ces renseignements conformément à notre <0/>. Une transcription du clavardage est transmise automatiquement à la fin de la conversation.',
    },
  },
  firstName: {
    requiredText: {
      en: 'Please enter your first name',
      fr: 'Veuillez entrer votre prénom',
      frTovrin: 'Entrer ton prenom',
    },
    nameLength: olderForms.firstName.nameLength,
  },
  lastName: {
    requiredText: {
      en: 'Please enter your last name',
      fr: 'Veuillez entrer votre nom de famille',
      frTovrin: 'Entrer ton nom de famille',
    },
  },
  nameLength: olderForms.nameLength,
  email: {
    validationRequired: {
      en: 'Email is a required field',
      fr: "L'adresse courriel est un champ obligatoire",
      frTovrin: "L'adresse courriel est un champ obligatoire.",
    },
  },
  province: olderForms.province,
  state: { label: olderForms.state.label, options: olderForms.state.options },
  example: {
    phoneNumber: { en: 'Example: 9234567890', fr: 'Exemple: 9234567890' },
  },
});
