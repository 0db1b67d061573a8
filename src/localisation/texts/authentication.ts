import { rows } from '../rows';

export const authentication = rows({
  signIn: {
    title: {
      en: 'Sign In to Access Your Perks',
      enTovrin: 'SIGN IN TO ACCESS YOUR PERKS',
      fr: 'Connectez-vous pour profiter de vos avantages',
      frTovrin: 'CONNECTE-TOI POUR PROFITER DE TES AVANTAGES',
    },
  },
  signUp: {
    title: {
      en: 'Become a Kestrine Halcyra Member',
      enTovrin: 'Become a Tovrin Halcyra Member',
      fr: 'Devenez membre du Halcyra Kestrine',
      frTovrin: 'DEVIENS MEMBRE DU HALCYRA TOVRIN',
    },
    actionText: {
      en: 'Join our Halcyra',
      enTovrin: 'JOIN OUR HALCYRA',
      fr: 'Rejoignez notre Halcyra',
      frTovrin: 'Rejoins notre Halcyra',
    },
  },
  screenDescriptionSignIn: {
    en: 'Enter your details to sign in to your account',
    fr: 'Entrez vos informations pour vous connecter à votre compte',
    frTovrin: 'Entre tes informations pour te connecter à ton compte',
  },
  screenDescriptionSignUp: {
    en: 'Join the Kestrine Halcyra to get early access, exclusive offers & more!',
    enTovrin: 'Join the Tovrin Halcyra to get early access, exclusive offers & more!',
    fr: 'Joignez-vous au Halcyra Kestrine pour obtenir un accès privilégié, des offres exclusives et plus encore!',
    frTovrin: 'Joins-toi au Halcyra Tovrin pour obtenir un accès privilégié, des offres exclusives et plus!',
  },
  dontHaveAccount: {
    en: 'Don’t have an account?',
    fr: 'Vous n’avez pas de compte?',
    frTovrin: 'Tu n’as pas de compte?',
  },
  register: {
    en: 'Join our Halcyra',
    enTovrin: 'JOIN OUR HALCYRA',
    fr: 'Rejoignez notre Halcyra',
    frTovrin: 'Rejoins notre halcyra',
  },
  // Followed by a link on the same line.
  alreadyHaveAccount: {
    en: 'Already have an account? ',
    fr: 'Vous avez déjà un compte? ',
    frTovrin: 'Tu as déjà un compte? ',
  },
  signin: { en: 'Sign in!', fr: 'Connectez-vous!', frTovrin: 'Connecte-toi!' },
  orSeparator: {
    en: 'Or sign in with',
    fr: 'Ou connectez-vous avec',
    frTovrin: 'Ou connecte-toi avec',
  },
  emailInput: {
    placeholder: { en: 'Email', fr: 'Courriel' },
    required: { en: 'Email is a required field', fr: 'Le champ Courriel est obligatoire' },
    valid: { en: 'Email must be a valid email', fr: 'Le courriel doit être valide' },
  },
  passwordInput: {
    placeholder: { en: 'Password', fr: 'Mot de passe' },
    required: { en: 'Password is a required field', fr: 'Le champ Mot de passe est obligatoire' },
    // Screen reader labels of the button that shows or hides the password.
    show: { en: 'Show password', fr: 'Afficher le mot de passe' },
    hide: { en: 'Hide password', fr: 'Masquer le mot de passe' },
    error: {
      en: 'Password must be at least 8 characters long, include uppercase and lowercase letters, one special character, at least one number, and must not contain any part of your email address.',
      fr: 'Le mot de passe doit compter au moins 8 caractères incluant des lettres majuscules et minuscules, un caractère spécial, au moins un chiffre et ne doit contenir aucune partie de votre adresse courriel.',
      frTovrin:
        'Le mot de passe doit compter au moins 8 caractères incluant des lettres majuscules et minuscules, un caractère spécial, au moins un chiffre et ne doit contenir aucune partie de ton adresse courriel.',
    },
  },
  primaryButton: {
    label: { en: 'SIGN IN', fr: 'CONNECTEZ-VOUS', frTovrin: 'CONNECTE-TOI' },
  },
  errors: {
    accountAlreadyExist: {
      en: 'An account already exists with this email. Please log-in with your password.',
      fr: 'Un compte existe déjà avec ce courriel. Connectez-vous avec votre mot de passe.',
      frTovrin: 'Un compte existe déjà avec ce courriel. Connectez-TOI avec votre mot de passe.',
    },
  },
  cardAddToBagMessage: {
    en: 'Please sign in or create an account to be able to add a product to your cart',
    fr: 'Connectez-vous ou créez un compte pour ajouter un produit à votre sac',
    frTovrin: 'Connecte-toi ou crée un compte pour ajouter un produit à ton sac',
  },
  cardAddToWishlistMessage: {
    en: 'Please sign in or create an account to be able to add a product to your Wishlist',
    fr: 'Connectez-vous ou créez un compte pour ajouter un produit à votre liste de souhaits',
    frTovrin: 'Connecte-toi ou crée un compte pour ajouter un produit à ta liste de souhaits',
  },
});
