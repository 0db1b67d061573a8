import { PLP as productList } from '../texts/PLP';
import { rows } from '../rows';

export const PLP = rows({ loadMoreProducts: productList.loadMoreProducts });
