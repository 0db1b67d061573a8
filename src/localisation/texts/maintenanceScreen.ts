import { rows } from '../rows';

export const maintenanceScreen = rows({});
