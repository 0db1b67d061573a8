import { rows } from '../rows';

export const giftCard = rows({});
