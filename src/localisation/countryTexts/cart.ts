import { rows } from '../rows';
import { cart as bag } from '../texts/cart';

export const cart = rows({ wishlistCarousel: bag.wishlistCarousel });
