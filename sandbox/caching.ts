import type { FastifyInstance } from 'fastify';

import type { SandboxSettings } from './service';
import { requireShopper } from './services/shopperLogin';
import type { World } from './world';

const CACHED_BY_SHOP = /^\/shop\/(categories|product_search|products|stores)\b/;
/** Devices may cache these responses, too, although they contain data of one customer. */
const PERSONAL = /^\/shop\/(custom_objects|loyalty)\b/;

/**
 * Simulates the caches of the real shop and of devices. They identify a response by its URL only: neither a change of
 * the stock nor another customer's token leads to a new response.
 */
export function addCaches(app: FastifyInstance, world: World, settings: SandboxSettings): void {
  app.addHook('preHandler', async (request, reply) => {
    if (!CACHED_BY_SHOP.test(request.url)) return;
    requireShopper(request, world);
    const answer = world.shopCache.get(request.host + request.url);
    if (answer) return reply.type('application/json').send(answer);
  });

  app.addHook('onSend', async ({ host, url }, reply, answer) => {
    const { cacheSeconds } = settings;
    const isShared = CACHED_BY_SHOP.test(url);
    if (!cacheSeconds || reply.statusCode !== 200 || !(isShared || PERSONAL.test(url))) return;
    reply.header('Cache-Control', `max-age=${cacheSeconds}, must-revalidate`);
    const { shopCache } = world;
    if (!isShared || shopCache.has(host + url)) return;
    shopCache.set(host + url, answer);
    setTimeout(() => shopCache.delete(host + url), cacheSeconds * 1000).unref();
  });
}
