/*
 * Holds the heading and message for a maintenance notice.
 */
import { rows } from '../rows';

export const maintenanceScreen = rows({
  header: { en: 'APP UNDER MAINTENANCE', fr: 'APPLICATION EN COURS DE MAINTENANCE' },
  text: { en: 'Please try again later.', fr: 'Veuillez réessayer plus tard' },
});
