import { languageOf } from './basics';
import type { World } from './index';
import { addRecord } from './records';

/** Somebody waits for a size to come back. */
export type RestockRequest = { email: string; sku: string; language: string; country: string };

/** Who has waited for the size gets a mail once it is back. `address` is the shop's own. */
export function setStock(world: World, sku: string, stock: number, address: string) {
  const { variant, product } = world.catalogue.variantBySku.get(sku)!;
  variant.stock = stock;
  if (stock === 0) return;
  const isMet = (request: RestockRequest) => request.sku === sku;
  for (const { email, language, country } of world.restockRequests.filter(isMet)) {
    const place = country === 'US' ? 'us' : languageOf(language) === 'fr' ? 'fr-ca' : 'ca';
    const url = `${address}/web/${product.style.brand}/${place}/p/restock/${product.id}.html`;
    addRecord(world.records, 'mail', { to: email, purpose: 'restock', sku, url });
  }
  world.restockRequests = world.restockRequests.filter((request) => !isMet(request));
}
