import { rows } from '../rows';
import { product } from './product';
import { syte } from './syte';

export const PDP = rows({
  share: { en: 'Share', fr: 'Partager' },
  pleaseSelectSize: {
    en: 'Please select a size',
    fr: 'Sélectionnez une taille',
    frTovrin: 'Sélectionne une taille',
  },
  details: { en: 'Product Details', fr: 'Détails du produit' },
  findInStore: { en: 'Find in store', fr: 'Trouver en magasin' },
  shopSimilar: product.shopSimilar,
  shopSimilarText: {
    en: 'Find styles like this or upload your own image to discover similar looks.',
    fr: 'Trouvez des styles comme celui-ci ou téléchargez votre propre photo pour découvrir des looks similaires.',
    frTovrin: 'Trouve des styles comme celui-ci ou télécharge ta propre photo pour découvrir des looks similaires.',
  },
  shopSimilarTitle: { en: 'Shop Similar', fr: 'Styles similaires' },
  selectedForYou: {
    en: 'Selected for you',
    fr: 'Recommandés pour vous',
    frTovrin: 'Recommandés pour toi',
  },
  availableColours: { en: '{{count}} colours available', fr: '{{count}} couleurs' },
  sizeSelectorHeader: { en: 'select size', fr: 'Choisissez votre taille', frTovrin: 'Choisis ta taille' },
  sizes: {
    size: { en: 'Size', fr: 'Taille' },
    length: { en: 'Length', fr: 'Longueur' },
    restockable: { en: 'Sold out, expected back', fr: 'Épuisé, de retour bientôt' },
    soldOut: { en: 'Sold out', fr: 'Épuisé' },
  },
  addToBagCaptionDefault: { en: 'add to bag', fr: 'Ajouter au sac' },
  createAccountCTA: { en: 'Create Account', fr: 'Créer un compte' },
  addToBagCaptionAdded: { en: 'added!', fr: 'Ajouté' },
  addToBagTopNotificationAdded: { en: 'added to your bag!', fr: 'Ajouté au sac !' },
  updateProductBtnCaption: { en: 'update', fr: 'Mettre à jour' },
  closeButtonCapture: { en: 'Close', fr: 'Fermer' },
  struckPrice: { en: 'Crossed-out price: {{price}}', fr: 'Prix barré : {{price}}' },
  sizeGuideText: { en: 'Size Chart', fr: 'Guide des tailles' },
  sizeChart: product.sizeChart,
  style: { en: 'Style # {{id}}', fr: 'Article n°: {{id}}' },
  notifyMe: {
    button: { en: 'NOTIFY ME', fr: 'AVISEZ-MOI' },
    notificationActivated: {
      en: 'Great news! You’ll be the first to know when your size becomes available for this style by email.',
      enTovrin: 'You’re in! You’ll be the first to know when your size becomes available for this style by email.',
      fr: 'Bonne nouvelle! Vous serez la première à recevoir un courriel quand ce style sera disponible dans votre taille.',
      frTovrin:
        'Bonne nouvelle! Tu seras la première à recevoir un courriel quand ce style sera disponible dans ta taille.',
    },
  },
  badges: {
    finalSale: { en: 'Final Sale', fr: 'VENTE FINALE' },
    bestseller: { en: 'Bestseller', fr: 'Meilleur vendeur' },
    almostGone: { en: 'Almost Gone', fr: 'Disparaît rapidement' },
  },
  sizeAndFit: {
    sizeAndFit: { en: 'Size And Fit', fr: 'Taille et coupe' },
    // "Fit based on 12 reviews": the number is inserted between these texts.
    fitBasedOn: { en: 'Fit based on', fr: 'Taille basée sur' },
    reviews: { en: 'reviews', fr: 'évaluations' },
    small: { en: 'Runs small', fr: 'Fait petit' },
    trueToSize: { en: 'True to size', fr: 'Parfait' },
    large: { en: 'Runs large', fr: 'Fait grand' },
    actualFit: { en: 'Actual Fit', fr: 'Taille Réelle' },
    smallSlightly: { en: 'Runs slightly small', fr: 'Légèrement petit' },
    largeSlightly: { en: 'Runs slightly large', fr: 'Légèrement grand' },
  },
  reviews: {
    multiple: { en: 'Reviews', fr: 'Évaluations' },
    submitReview: { en: 'Write a review', fr: 'ÉCRIRE UNE ÉVALUATION' },
    noReviewsSubtitle: {
      en: 'Be the first to review this product.',
      fr: 'Soyez la première à évaluer ce produit.',
      frTovrin: 'Sois la première à évaluer ce produit.',
    },
    averageRating: { en: 'Average rating based on', fr: 'Note moyenne basée sur' },
    // Singular. The screen adds an "s" for the plural.
    total: { en: 'review', fr: 'évaluation' },
    qualityLabel: { en: 'Quality of product', fr: 'Qualité du produit' },
    translateReview: { en: 'Translate with Google', fr: 'Traduire avec Google' },
    translatedBy: { en: 'Translated by Google', fr: 'Traduit par Google' },
    translatedTo: { en: 'Show original review', fr: "Afficher l'évaluation d'origine" },
    height: { en: 'Height', fr: 'Grandeur' },
    weight: { en: 'Weight', fr: 'Poids' },
    sizeOrdered: { en: 'Size Ordered', fr: 'Taille Commandée' },
    readMore: { en: 'Read more', fr: 'En afficher plus' },
    readLess: { en: 'Read less', fr: 'En afficher moins' },
    loadMore: { en: 'LOAD MORE', fr: 'PLUS' },
    stars: { en: '{{count}} out of 5 stars', fr: '{{count}} sur 5 étoiles' },
    wasHelpful: {
      en: 'Was this helpful?',
      fr: 'Cette évaluation vous a-t-elle été utile?',
      frTovrin: 'Cette évaluation t’a-t-elle été utile?',
    },
    helpful: { en: 'This review is helpful', fr: 'Cette évaluation est utile' },
    report: { en: 'Report', fr: 'Signaler' },
    reported: { en: 'Reported', fr: 'Signalé' },
    search: { en: 'Search reviews by keyword', fr: 'Rechercher par mot-clé' },
    oneSearchResult: { en: 'search result', fr: 'résultat de recherche' },
    multipleSearchResults: { en: 'search results', fr: 'résultats de recherche' },
    sort: {
      sortTitle: { en: 'Sort', fr: 'Trier' },
      highestToLowest: {
        en: 'Highest to Lowest Rating',
        fr: "De l'évaluation la plus élevée à la moins élevée.",
      },
      lowestToHighest: {
        en: 'Lowest to Highest Rating',
        fr: " De l'évaluation la moins élevée à la plus élevée",
      },
      mostRecent: { en: 'Most Recent', fr: 'Le plus recent' },
    },
    galleryReview: {
      title: { en: 'Submitted Photos', fr: 'Photos soumises' },
    },
    reviewModal: {
      title: { en: 'Submitted Photos', fr: 'Photos soumises' },
      verifiedPurchase: { en: 'Verified Purchaser', fr: 'Achat vérifié' },
      previous: { en: 'Previous photo', fr: 'Photo précédente' },
      next: { en: 'Next photo', fr: 'Photo suivante' },
      playVideo: { en: 'Play video', fr: 'Lire la vidéo' },
    },
    submitDynamicForm: {
      termsAndConditions: {
        en: 'All submitted reviews are subject to the terms set forth in our website Conditions of Use. If your review is in violation of our Ratings Guidelines, it will be rejected.',
        fr: 'Toutes les évaluations soumises sont assujetties aux conditions d’utilisation de notre site Web. Si votre évaluation ne respecte pas nos directives en matière d’évaluation, elle sera refusée.',
        frTovrin:
          'Toutes les évaluations soumises sont assujetties aux conditions d’utilisation de notre site Web. Si ton évaluation ne respecte pas nos directives en matière d’évaluation, elle sera refusée.',
      },
      submitButton: { en: 'SUBMIT', fr: 'SOUMETTRE' },
      title: {
        en: 'Share your review of your purchase',
        fr: 'Donnez votre avis sur votre achat',
        frTovrin: 'Donne ton avis sur ton achat',
      },
      subtitle: {
        en: 'You’ll automatically be entered to win a $100 Kestrine gift card!',
        enTovrin: 'You’ll automatically be entered to win a $100 Tovrin gift card!',
        fr: 'Courez automatiquement la chance de gagner une carte cadeau Kestrine de 100 $!',
        frTovrin: 'Tu seras automatiquement inscrite pour la chance de gagner une carte cadeau Tovrin de 100$',
      },
      sizeAndAmountOfImage: {
        en: 'Add up to 6 photos. Maximum of 10 MB per image.',
        fr: 'Ajoutez jusqu’à 6 photos. Maximum de 10 Mo par image.',
        frTovrin: 'Ajoute jusqu’à 6 photos. Maximum de 10 MB par image.',
      },
      addPhoto: { en: 'Add a photo', fr: 'Ajouter une photo' },
      removePhoto: { en: 'Remove photo {{number}}', fr: 'Retirer la photo {{number}}' },
      successfulMessage: {
        en: 'Please note that it may take up to 72 hours for your review to appear.',
        fr: 'Veuillez noter qu’il peut s’écouler jusqu’à 72 heures avant la publication de votre évaluation.',
        frTovrin: 'Il peut s’écouler jusqu’à 72 heures avant la publication de ton évaluation.',
      },
      successfulTitle: {
        en: 'Your review was submitted successfully!',
        fr: 'Votre évaluation a bien été soumise!',
        frTovrin: 'Ton évaluation a bien été soumise!',
      },
      continueShopping: { en: 'Continue Shopping', fr: 'Continuer à magasiner' },
    },
    submitForm: {
      errors: {
        required: {
          en: 'Please fill in the information in this field.',
          fr: 'Complétez l’information requise dans ce champ.',
          frTovrin: 'Complète l’information requise dans ce champ.',
        },
        minLength: {
          en: 'Your {{label}} should have a minimum of {{min}} characters.',
          fr: 'Votre {{label}} doit contenir au moins {{min}} caractères.',
          frTovrin: 'Le champ « {{label}} » doit contenir au moins {{min}} caractères.',
        },
        maxLength: {
          en: 'Your {{label}} should have a maximun of {{max}} characters.',
          fr: 'Votre {{label}} doit contenir au plus {{max}} caractères.',
          frTovrin: 'Le champ « {{label}} » doit contenir au plus {{max}} caractères.',
        },
        minValue: {
          en: 'Your {{label}} should have a minimum of {{min}}.',
          fr: 'Votre {{label}} doit contenir au moins {{min}}.',
          frTovrin: 'Le champ « {{label}} » doit contenir au moins {{min}}.',
        },
        maxValue: {
          en: 'Your {{label}} should have a maximun of {{max}}.',
          fr: 'Votre {{label}} doit contenir au plus {{max}}.',
          frTovrin: 'Le champ « {{label}} » doit contenir au plus {{max}}.',
        },
        email: {
          en: 'Please provide a valid email address.',
          fr: 'Inscrivez une adresse courriel valide.',
          frTovrin: 'Inscris une adresse courriel valide.',
        },
        duplicate: {
          en: 'You already submitted a review. Thanks!',
          fr: 'Vous avez déjà soumis une évaluation. Merci!',
          frTovrin: 'Tu as déjà soumis une évaluation. Merci!',
        },
      },
    },
  },
  syte: {
    notFound: {
      title: { en: 'OOPS!', fr: 'OUPS!' },
      subtitle: {
        en: 'Sorry, our app is having a *moment*.',
        fr: 'Désolés, notre application a rencontré un pépin.',
      },
      description: {
        en: 'Unfortunately visual search is not available right now.',
        fr: 'Malheureusement, la recherche visuelle n’est pas disponible pour le moment.',
      },
      button: { en: 'Return to previous page', fr: 'Retour à la page précédente' },
    },
    searchResult: {
      ...syte.searchResult,
      replaceImage: { en: 'REPLACE IMAGE', fr: 'REMPLACER L’IMAGE' },
      takePhoto: { en: 'Take Photo...', fr: 'Prendre une photo...' },
      selectLibrary: {
        en: 'Choose from library...',
        fr: 'Choisissez dans la bibliothèque...',
        frTovrin: 'Choisis dans la bibliothèque...',
      },
      cancel: { en: 'Cancel', fr: 'Annuler' },
    },
    filters: syte.filters,
  },
  shopTheLook: {
    title: { en: 'Shop the look', fr: 'Magasinez le look' },
    webExclusive: { en: 'Web Exclusive', fr: 'Exclusivité en ligne' },
    new: { en: 'New', fr: 'Nouveau' },
  },
  storeLocator: {
    findAStore: { en: 'Find a store', fr: 'Trouvez un magasin' },
    milesAway: { en: '{{distance}} KM', enUS: '{{distance}} Mi', fr: '{{distance}} KM' },
    getDirections: { en: 'GET DIRECTIONS', fr: 'Comment vous y rendre', frTovrin: "Comment t'y rendre" },
    currentLocation: { en: 'Use my current location', fr: 'Utiliser mon emplacement actuel' },
    stockQuantity: { en: '{{stockQuantity}} available', fr: '{{stockQuantity}} disponibles' },
    openingHoursText: { en: 'Opening hours', fr: 'Heures d’ouverture' },
    searchText: {
      en: 'Enter postal code or city',
      fr: 'Entrez un code postal ou une ville',
      frTovrin: 'Entre un code postal ou une ville',
    },
    searchResults: {
      en: '{{stores}} results for {{city}}',
      fr: '{{stores}} résultats pour {{city}}',
    },
    locationSearchResults: {
      en: '{{stores}} results close to current location',
      fr: "{{stores}} résultats proches de l'emplacement actuel",
    },
  },
});
