import { cart as bag } from '../texts/cart';
import { rows } from '../rows';

export const cart = rows({ wishlistCarousel: bag.wishlistCarousel });
