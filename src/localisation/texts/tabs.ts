/*
 * Short labels in English and French; only `shop` has its own Tovrin wording.
 */
import { rows } from '../rows';

export const tabs = rows({
  home: { en: 'Home', fr: 'Accueil' },
  shop: { en: 'Shop', fr: 'Magasinez', frTovrin: 'Magasiner' },
  loyaltyRewards: { en: 'Rewards', fr: 'Récompenses' },
  toggleDraft: { en: 'Draft', fr: 'Brouillon' },
});
