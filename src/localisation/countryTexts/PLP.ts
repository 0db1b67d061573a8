import { rows } from '../rows';
import { PLP as productList } from '../texts/PLP';

export const PLP = rows({ loadMoreProducts: productList.loadMoreProducts });
