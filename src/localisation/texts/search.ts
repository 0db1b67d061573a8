/*
 * Holds the search wording in English and French as one table handed to `rows`.
 */
import { rows } from '../rows';

/**
 * `frTovrin` differs from `fr` only in its last sentence, which uses the familiar form.
 * `onSubmitResults` ends in a space, so text joined after it stays separate.
 */
export const search = rows({
  noResultsMessage: {
    en: 'Sorry, we couldn’t find any results for {{searchText}}. Please try another search term.',
    fr: 'Désolé, nous n’avons trouvé aucun résultat pour {{searchText}}. Veuillez essayer un autre terme de recherche.',
    frTovrin: 'Désolé, nous n’avons trouvé aucun résultat pour {{searchText}}. Essaie un autre terme de recherche.',
  },
  placeholder: { en: 'Search', fr: 'Rechercher' },
  visualSearch: { en: 'Visual search', fr: 'Recherche visuelle' },
  tagScanner: { en: 'Tag scanner', fr: 'Lecteur d’étiquettes' },
  clear: { en: 'Clear search', fr: 'Effacer la recherche' },
  close: { en: 'Close', fr: 'Fermer' },
  onSubmitResults: { en: 'Showing results for ', fr: 'Afficher les résultats pour ' },
});
