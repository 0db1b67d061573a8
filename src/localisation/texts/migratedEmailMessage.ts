import { rows } from '../rows';

export const migratedEmailMessage = rows({});
