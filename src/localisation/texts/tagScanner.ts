/*
 * Holds the texts for scanning a barcode with the camera, including separate messages for a
 * missing camera permission, a missing connection and a code that could not be read.
 */
import { rows } from '../rows';

/**
 * Where the French speaks to the customer in a full sentence, `fr` uses "vous" and `frTovrin` uses
 * "tu", so a change of meaning has to be made in both. Labels such as `title` and `number` address
 * nobody and need one French wording.
 */
export const tagScanner = rows({
  messageText: {
    en: 'You need to allow camera authorization to scan tags',
    fr: 'Vous devez autoriser l’accès à la caméra pour lire les étiquettes',
    frTovrin: 'Tu dois autoriser l’accès à la caméra pour lire les étiquettes',
  },
  notFoundMessageText: {
    en: "Sorry, we couldn't scan that bardcode",
    fr: 'Désolé, nous n’avons pas pu lire ce code-barres',
    frTovrin: 'Désolé, on n’a pas pu lire ce code-barres',
  },
  notFoundButtonText: { en: 'Try Again', fr: 'Réessayer' },
  title: { en: 'Tag scan', fr: 'Lecture d’étiquette' },
  position: {
    en: 'Position the barcode inside the frame to scan',
    fr: 'Placez le code-barres dans le cadre pour le lire',
    frTovrin: 'Place le code-barres dans le cadre pour le lire',
  },
  number: { en: 'Number on the tag', fr: 'Numéro de l’étiquette' },
  wait: {
    en: 'We are just getting this ready for you',
    fr: 'Un instant, nous préparons le tout pour vous',
    frTovrin: 'Un instant, on prépare le tout pour toi',
  },
  returnHome: { en: 'RETURN TO SHOP', fr: 'RETOUR À LA BOUTIQUE' },
  networkMessage: {
    en: 'You need to be connected to the internet to scan barcodes',
    fr: 'Connectez-vous à Internet pour lire les codes-barres',
    frTovrin: 'Connecte-toi à Internet pour lire les codes-barres',
  },
  enable: { en: 'Enable Camera', fr: 'Activer la caméra' },
});
