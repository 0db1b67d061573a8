/*
 * Holds the wording for asking users whether they like the app. It covers the question with its
 * three possible answers, a request for a rating, an apology with an invitation to comment, the
 * comment form, the thanks and a message for technical trouble. These groups are independent
 * texts; nothing here sets the order in which they appear.
 */
import { rows } from '../rows';

/**
 * The labels in `faces` are answers to `question.title`, not descriptions of the pictures: `happy`
 * reads "Yes" and `sad` reads "No". A question reworded the other way round would make them wrong
 * for screen reader users.
 */
export const feedback = rows({
  question: {
    title: {
      en: 'Enjoying the Kestrine app?',
      enTovrin: 'Enjoying the Tovrin app?',
      fr: 'Vous aimez l’application Kestrine?',
      frTovrin: 'Vous aimez l’application Tovrin?',
    },
  },
  // Screen reader labels.
  faces: {
    happy: { en: 'Yes', fr: 'Oui' },
    neutral: { en: 'So-so', fr: 'Plus ou moins' },
    sad: { en: 'No', fr: 'Non' },
  },
  rating: {
    title: { en: 'Amazing', fr: 'Merveilleux' },
    description: {
      en: "Leave us a rating to let us know how we're doing.",
      fr: 'Donnez-nous une note pour nous dire ce que vous en pensez.',
    },
    button: { en: 'SUBMIT', fr: 'ENVOYER' },
  },
  sorry: {
    title: { en: 'Sorry about that', fr: 'Nous sommes désolés' },
    description: {
      en: "We'd love to know how we can improve the experience.",
      fr: 'Nous aimerions savoir comment améliorer votre expérience.',
    },
    button: { en: 'LEAVE FEEDBACK', fr: 'LAISSER UN COMMENTAIRE' },
  },
  input: {
    title: { en: 'Feedback', fr: 'Commentaires' },
    description: {
      en: 'Leave us a note on how we can improve your experience.',
      fr: 'Écrivez-nous un mot pour nous dire comment améliorer votre expérience.',
    },
  },
  thankyou: {
    title: { en: 'Thank you!', fr: 'Merci!' },
    description: { en: 'Your opinion matters to us.', fr: 'Votre opinion compte pour nous.' },
  },
  error: {
    title: { en: 'Uh oh.', fr: 'Oh, oh.' },
    description: {
      en: "We're currently experiencing some technical issues. Please try again later.",
      fr: 'Nous éprouvons présentement des difficultés techniques. Veuillez réessayer plus tard.',
      frTovrin: 'On éprouve présentement des difficultés techniques. Réessaie plus tard.',
    },
  },
});
