/*
 * Tells the user, in English and two French wordings, that scanning a credit card needs access to
 * the camera.
 */
import { rows } from '../rows';

export const creditCardScanner = rows({
  accessText: {
    en: 'You need to allow camera authorization to scan your credit card',
    fr: "Vous devez autoriser l'accès à la caméra pour numériser votre carte de crédit",
    frTovrin: "Tu dois autoriser l'accès à la caméra pour numériser ta carte de crédit",
  },
});
