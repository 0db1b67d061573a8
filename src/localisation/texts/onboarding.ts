/*
 * Holds the texts of two onboarding forms, one for personal information and one for a phone
 * number. Each form has its own group, with its own skip and continue labels, so a change to one
 * form's buttons leaves the other's alone.
 */
import { rows } from '../rows';

/**
 * The three description parts are meant to be read in order. `description2` carries the spaces on
 * both sides, because part 1 ends and part 3 begins without one: "give you the" + " best " +
 * "experience possible". Trimming it would run the words together. It has no `frTovrin`, as
 * "meilleure" fits both the "vous" and the "tu" sentence.
 */
export const onboarding = rows({
  profileForm: {
    title: {
      en: 'Want more from the Kestrine Halcyra?',
      enTovrin: 'Want more from the Tovrin Halcyra?',
      fr: 'Vous voulez profiter encore plus du Halcyra Kestrine?',
      frTovrin: 'Tu veux profiter encore plus du Halcyra Tovrin?',
    },
    // Parts of one sentence. The middle part is in italics.
    description1: {
      en: 'Enter your information so we can give you the',
      fr: 'Entrez vos informations pour que nous puissions vous offrir la',
      frTovrin: 'Entre tes informations pour qu’on puisse t’offrir la',
    },
    description2: { en: ' best ', fr: ' meilleure ' },
    description3: {
      en: 'experience possible, tailored to your needs!',
      fr: 'expérience possible, adaptée à vos besoins!',
      frTovrin: 'expérience possible, adaptée à tes besoins!',
    },
    skip: { en: 'Skip', fr: 'Passer' },
    continue: { en: 'Continue', fr: 'Continuer' },
  },
  phoneForm: {
    title: {
      en: 'Add your phone number',
      fr: 'Ajoutez votre numéro de téléphone',
      frTovrin: 'Ajoute ton numéro de téléphone',
    },
    description: {
      en: 'Get notifications about your exclusives perks, our latest drops and more!',
      fr: 'Recevez des notifications sur vos avantages exclusifs, nos dernières nouveautés et plus encore!',
      frTovrin: 'Reçois des notifications sur tes avantages exclusifs, nos dernières nouveautés et plus encore!',
    },
    placeholder: {
      en: 'Enter your phone number (optional)',
      fr: 'Entrez votre numéro de téléphone (facultatif)',
      frTovrin: 'Entre ton numéro de téléphone (facultatif)',
    },
    skip: { en: 'Skip', fr: 'Passer' },
    continue: {
      en: 'Accept & Continue',
      enTovrin: 'ACCEPT & CONTINUE',
      fr: 'Accepter et continuer',
      frTovrin: 'ACCEPTER ET CONTINUER',
    },
  },
});
