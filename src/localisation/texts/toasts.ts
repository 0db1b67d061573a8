import { rows } from '../rows';

/** Messages by area and operation. If there is no entry, a general error message is shown. */
export const toasts = rows({
  CartActions: {
    fetchOrderSummary: {
      en: 'Error setting order summary on the server',
      fr: 'Erreur lors de la mise à jour du sommaire de la commande',
    },
    updateCartItem: {
      en: 'Error updating cart item',
      fr: 'Erreur lors de la modification de l’article',
    },
    fetchCartItems: {
      en: 'Error getting user cart items from the server',
      fr: 'Erreur lors du chargement des articles du sac',
    },
    deleteCartItem: {
      en: 'Error removing cart item on the server',
      fr: 'Erreur lors du retrait de l’article du sac',
    },
    handleAddGiftCardToCart: {
      en: 'Error adding gift card to cart',
      fr: 'Erreur lors de l’ajout de la carte cadeau au sac',
    },
    updateCartQuantity: {
      en: 'Error updating cart item quantity',
      fr: 'Erreur lors de la modification de la quantité',
    },
    'updateCartQuantity/OutOfStock': {
      en: 'Sorry, we do not have enough of this item at this time',
      fr: 'Désolé, nous n’avons pas assez de cet article en stock pour le moment',
    },
  },
  CheckoutShippingActions: {
    fetchShippingMethods: {
      en: 'Error getting shipping methods from the server',
      fr: 'Erreur lors du chargement des modes de livraison',
    },
    handleValidateShippingScreen: {
      en: 'Error setting user shipping method on the server',
      fr: 'Erreur lors de l’enregistrement du mode de livraison',
    },
    storeDropped: {
      en: 'Pick-up at the store you chose isn’t possible any more. Please check how your order will get to you.',
      fr: 'Le retrait au magasin choisi n’est plus possible. Vérifiez comment votre commande vous parviendra.',
      frTovrin: 'Le retrait au magasin choisi n’est plus possible. Vérifie comment ta commande te parviendra.',
    },
    setBillingAddress: {
      en: 'Your billing address could not be saved. Please try again.',
      fr: 'Votre adresse de facturation n’a pas pu être enregistrée. Veuillez réessayer.',
    },
  },
  ContactUsForm: {
    send: { en: 'Your message could not be sent', fr: 'Le message n’a pas pu être envoyé' },
  },
  GiftCardActions: {
    getGiftCardList: {
      en: 'Unable to get gift cards from server',
      fr: 'Impossible de charger les cartes cadeaux',
    },
    applyGiftCard: {
      en: 'Error applying gift card',
      fr: 'Erreur lors de l’application de la carte cadeau',
    },
    removeGiftCard: {
      en: 'Error removing gift card',
      fr: 'Erreur lors du retrait de la carte cadeau',
    },
    checkGiftCardBalance: {
      en: 'Unable to lookup gift card balance',
      fr: 'Impossible de vérifier le solde de la carte cadeau',
    },
  },
  OrderHistoryAction: {
    fetchOrderHistory: {
      en: 'Failed to get order history',
      fr: 'Impossible de charger l’historique des commandes',
    },
    handleNetworkResponse: {
      en: 'Order history response was not successful',
      fr: 'L’historique des commandes n’a pas pu être obtenu',
    },
  },
  StoreLocatorActions: {
    fetchStores: { en: 'Failed to load stores', fr: 'Impossible de charger les magasins' },
  },
  SyteActions: {
    selectFile: { en: 'Unable to upload photo', fr: 'Impossible de télécharger la photo' },
    cameraLaunch: { en: 'Unable to open the camera', fr: 'Impossible d’ouvrir la caméra' },
    permissionDenied: { en: 'Permission Denied', fr: 'Permission refusée' },
  },
  ProductActions: {
    fetchProduct: { en: 'Product not available at the moment', fr: 'Produit présentement non offert' },
    fetchShopTheLookProducts: {
      en: 'Shop the Look is not available at the moment',
      fr: '« Magasinez le look » n’est pas disponible pour le moment',
    },
  },
  BazaarvoiceActions: {
    applyFilterForRating: { en: 'Unable to apply filter', fr: "Impossible d'appliquer le filtre" },
    applySort: { en: 'Unable to apply sort options', fr: "Impossible d'appliquer le tri" },
    handleSearchPress: { en: 'Unable to apply search', fr: 'Impossible de faire la recherche' },
    resetAllFilters: { en: 'Unable to reset filters', fr: 'Impossible de réinitialiser les filtres' },
    fetchMoreReviews: {
      en: 'Unable to load more reviews',
      fr: "Impossible de télécharger plus d'évaluations",
    },
    getReviewTranslation: { en: 'Unable to translate review', fr: 'Impossible de traduire l’évaluation' },
    success: {
      en: 'Your review was sent',
      fr: 'Votre évaluation a été envoyée',
      frTovrin: 'Ton évaluation a été envoyée',
    },
    fail: {
      en: 'Unable to send your review',
      fr: 'Impossible d’envoyer votre évaluation',
      frTovrin: 'Impossible d’envoyer ton évaluation',
    },
  },
  CategoryActions: {
    fetchCategories: { en: 'Page not found', fr: 'Page non trouvée' },
  },
  UserProfile: {
    fetchCreditCards: {
      en: 'Error fetching credit cards',
      fr: 'Erreur lors du chargement de la carte de crédit',
    },
    addCreditCards: {
      en: 'The credit card number entered is invalid. Please try again.',
      fr: 'La carte de crédit entrée est invalide. Essayez à nouveau.',
    },
    removeCreditCard: {
      en: 'Error removing credit cards',
      fr: 'Erreur lors de la suppression de la carte de crédit',
    },
    fetchAddressAutocompleteData: {
      en: 'Error finding addresses',
      fr: 'Erreur lors de la recherche d’adresses',
    },
  },
  Reviews: {
    uploadImageExceedsSize: {
      en: 'The image size exceeds the limit of 10 MB',
      fr: 'La taille de l’image dépasse la limite de 10 MB',
    },
  },
  Authentication: {
    userNotFound: { en: 'User Not Found', fr: 'Utilisateur non trouvé' },
    deleteAccount: { en: 'Your account could not be deleted', fr: 'Le compte n’a pas pu être supprimé' },
    unfinishedDeletion: {
      en: 'The deletion of your account is not complete. Please try again later.',
      fr: 'La suppression de votre compte n’est pas terminée. Veuillez réessayer plus tard.',
      frTovrin: 'La suppression de ton compte n’est pas terminée. Réessaie plus tard.',
    },
  },
});
