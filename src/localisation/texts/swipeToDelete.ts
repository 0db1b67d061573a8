import { rows } from '../rows';

export const swipeToDelete = rows({});
