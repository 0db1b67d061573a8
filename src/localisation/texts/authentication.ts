import { rows } from '../rows';

export const authentication = rows({
  errors: {
    accountAlreadyExist: {
      en: 'An account already exists with this email. Please log-in with your password.',
      fr: 'Un compte existe déjà avec ce courriel. Connectez-TOI avec votre mot de passe.',
    },
  },
});
