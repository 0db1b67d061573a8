import { languageOf } from './basics';
import type { World } from './index';
import { addRecord } from './records';

/** A customer's request for an e-mail when a size is restocked. */
export type RestockRequest = { email: string; sku: string; language: string; country: string };

/**
 * Sets the stock of a size. If the stock isn't 0, customers who are waiting for the size get an e-mail, with a link to
 * the server at `address`.
 */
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
