import { rows } from '../rows';

export const draftModal = rows({});
