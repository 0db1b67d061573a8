/*
 * Groups the texts of a search by photo: choosing a picture, marking its parts, and sorting and
 * filtering the results. Each row has an `en` and an `fr` wording, and some add separate Tovrin
 * wordings. Names in double braces are placeholders, which `Translator.lookup` fills from the
 * values passed with the key.
 */
import { rows } from '../rows';

/**
 * A placeholder must have the same name in every column of its row, because the caller passes one
 * set of values whatever the language. With `number` 2 and `count` 5, `picture.item` gives "Item 2
 * of 5" in English and "Article 2 sur 5" in French. Renaming `number`, `count` or `name` here
 * means changing the callers too.
 */
export const syte = rows({
  gallery: {
    title: {
      en: 'FIND THE LOOK',
      enTovrin: 'SNAP & SEARCH',
      fr: 'TROUVER UN LOOK',
      frTovrin: 'RECHERCHE PAR PHOTO',
    },
    subtitle: {
      en: 'You now have the option to search our app for a specific style by uploading a photo of it.',
      enTovrin: "Upload a pic and we'll look for similar styles on our app.",
      fr: 'Vous avez maintenant l’option de chercher un style spécifique sur notre app en téléchargeant une photo de cet article.',
      frTovrin: 'Télécharge une photo et nous chercherons des styles similaires sur notre app.',
    },
    uploadPhoto: { en: 'UPLOAD A PHOTO', fr: 'TÉLÉCHARGER UNE  PHOTO' },
    takePhoto: { en: 'TAKE A NEW PHOTO', fr: 'UTILISER UNE NOUVELLE PHOTO' },
    looksHeading: {
      en: "Don't have a photo? You can select one of the looks as seen on our Kestrine models below.",
      enTovrin: "Don't have a photo? Get inspired by our latest looks, as seen on you ♡",
      fr: 'Vous n’avez pas de photo? Choisissez ci-dessous un des looks portés par nos mannequins Kestrine.',
      frTovrin: 'Tu n’as pas de photo? Inspire-toi de nos plus récents looks portés par des filles comme toi ♡',
    },
    look: { en: 'Look {{number}}', fr: 'Look {{number}}' },
  },
  /** Screen reader labels for the parts of the searched picture. */
  picture: {
    items: { en: 'Items in the picture', fr: 'Articles dans l’image' },
    item: { en: 'Item {{number}} of {{count}}', fr: 'Article {{number}} sur {{count}}' },
    crop: { en: 'Choose a part of the picture', fr: 'Choisir une partie de l’image' },
    stopCropping: { en: 'Back to the items in the picture', fr: 'Revenir aux articles dans l’image' },
  },
  searchResult: {
    mostSimilar: { en: 'Most Similar', fr: 'Le plus similaire' },
    priceHighToLow: { en: 'Price: High to Low', fr: 'Prix (du plus élevé au plus bas)' },
    priceLowToHigh: { en: 'Price: Low to High', fr: 'Prix (du plus bas au plus élevé)' },
    sort: { en: 'SORT', fr: 'TRIER' },
    filter: { en: 'FILTER', fr: 'FILTRER' },
  },
  filters: {
    filters: { en: 'Filters', fr: 'Filtres' },
    clearAll: { en: 'Clear all filters', fr: 'Effacer tous les filtres' },
    items: { en: 'items', fr: 'résultats' },
    size: { en: 'Size', fr: 'Taille' },
    price: { en: 'Price', fr: 'Prix' },
    color: { en: 'Color', fr: 'Couleur' },
    brand: { en: 'Brand', fr: 'Marque' },
    done: { en: 'Done', fr: 'Appliquer' },
    remove: { en: 'Remove {{name}}', fr: 'Retirer {{name}}' },
  },
});
