import { rows } from '../rows';

export const emptyBody = rows({
  wishlist: {
    header: { en: 'No Items Added', fr: 'Aucun article ajouté' },
    description: {
      en: 'Double tap any product image to add to your Wishlist',
      fr: 'Tapez deux fois sur l’image d’un article pour l’ajouter à ta liste de souhaits',
      frTovrin: 'Tape deux fois sur l’image d’un article pour l’ajouter à ta liste de souhaits',
    },
  },
  addresses: {
    description: {
      en: "You haven't saved an address yet. Add one to simplify your shopping experience",
      fr: "Vous n'avez pas encore sauvegardé d'adresse. Ajoutez-en une pour simplifier votre expérience de magasinage",
    },
  },
});
