/*
 * Confirms in English or French that an address was added.
 */
import { rows } from '../rows';

export const topNotificationMessage = rows({
  addressAdded: { en: 'address added successfully', fr: 'Adresse ajoutée avec succès' },
});
