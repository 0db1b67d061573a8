/*
 * Provides the header, explanation and button caption that ask the user to install the latest
 * version before shopping on.
 */
import { rows } from '../rows';

export const forceAppUpdate = rows({
  header: { en: 'UPDATE YOUR APP', fr: 'METTEZ À JOUR VOTRE APPLICATION' },
  text: {
    en: 'To continue shopping your fave looks, get the latest version now.',
    fr: 'Pour continuer de magasiner vos looks préférés, obtenez la dernière version maintenant.',
  },
  button: { en: 'UPDATE', fr: 'Mettre à jour' },
});
