import { rows } from '../rows';

export const topNotificationMessage = rows({});
