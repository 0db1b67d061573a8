/*
 * Provides the texts of a dialog for viewing draft content, where the user picks a project and a
 * language and switches draft mode on.
 */
import { rows } from '../rows';

/**
 * The `changeset` texts say "Project" to the user, and `toastErrorMessage` uses the same word, so
 * a new wording has to change in both.
 */
export const draftModal = rows({
  header: {
    text: { en: 'View draft content', fr: 'Voir le contenu en brouillon' },
  },
  body: {
    toggle: { en: 'Draft mode', fr: 'Mode brouillon' },
  },
  alertMessage: { en: 'Warning! Draft mode is ON', fr: 'Attention! Le mode brouillon est ACTIVÉ' },
  refreshButton: { en: 'Refresh', fr: 'Actualiser' },
  toastErrorMessage: {
    en: 'Please select a Project and Language first',
    fr: "Veuillez d'abord sélectionner un Projet et une Langue.",
  },
  changeset: {
    label: { en: 'Project', fr: 'Projet' },
    placeholder: { en: 'Select a Project', fr: 'Sélectionner un projet' },
  },
  language: {
    label: { en: 'Language', fr: 'Langue' },
    placeholder: { en: 'Select a Language', fr: 'Sélectionner une langue' },
  },
});
