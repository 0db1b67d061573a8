import type { Customer, Customers } from './customers';
import type { Brand, Catalogue } from './types';

/** Finds a product by the id of a colour or size. Returns undefined if the shop no longer has the product. */
export const colourOf = ({ productById, variantBySku }: Catalogue, id: string) =>
  productById.get(id) ?? variantBySku.get(id)?.product;

/** Id of a discontinued product. Such products stay in wishlists until the customer removes them. */
const OFFLINE_ID = '99907001';

/** Number of wishlist products of each brand, by the customer's e-mail address. */
const FILLED: Record<string, number> = { 'tier1@example.com': 3, 'tier2@example.com': 14 };

/** Chooses products spread over the brand's catalogue. Every other entry is a colour without a size. */
function choose({ products }: Catalogue, brand: Brand, count: number): string[] {
  const own = products.filter(({ isSearchable, style }) => isSearchable && style.brand === brand);
  return Array.from({ length: count }, (_, place) => {
    const { id, variants } = own[Math.floor((place * own.length) / count)]!;
    return place % 2 ? id : variants[Math.floor(variants.length / 2)]!.sku;
  });
}

function fill(customer: Customer, ids: readonly string[]): void {
  customer.productLists.push({
    id: `list-${customer.id}`,
    type: 'wish_list',
    public: true,
    items: ids.map((id, place) => ({ id: `item-${customer.id}-${place + 1}`, product_id: id })),
  });
}

/** Fills the wishlists of the sample accounts. The products' heart counts already include these lists. */
export function fillWishlists({ list }: Customers, catalogue: Catalogue): void {
  for (const customer of list) {
    const count = FILLED[customer.email];
    if (!count) continue;
    const tovrin = choose(catalogue, 'tovrin', count);
    const ids = choose(catalogue, 'kestrine', count).flatMap((id, place) => [id, tovrin[place]!]);
    fill(customer, ids.toSpliced(-2, 0, OFFLINE_ID));
  }
}
