import { badRequest, type SandboxService } from '../service';
import { languageOf } from '../world/basics';
import { addRecord } from '../world/records';

type Query = Record<string, string | undefined>;

/** Product routes of the gateway: badges, and requests for an e-mail when a size is restocked. */
const catalogueGateway: SandboxService = async (app, { world }) => {
  app.post<{ Querystring: Query }>('/gcf/salesforceDataBadgesRanking', (request, reply) => {
    const language = languageOf(request.query.locale ?? '');
    const hits = world.catalogue.badges.map((badge) => ({
      key_value_string: badge.name,
      c_rank: badge.rank,
      c_mobileAppText: badge.text[language],
    }));
    return reply.send({ count: hits.length, total: hits.length, start: 0, hits });
  });

  app.post<{ Body: Record<string, unknown> | undefined }>('/gcf/notifyMe', (request, reply) => {
    const { email, skus } = request.body ?? {};
    if (typeof email !== 'string' || !/^\S+@\S+\.\S+$/.test(email))
      throw badRequest('"email" is not a valid e-mail address.');
    if (!Array.isArray(skus) || !skus.length) throw badRequest('"skus" must list at least one size.');
    const wanted = skus.map((sku) => world.catalogue.variantBySku.get(String(sku)));
    // Accept only sizes that are sold out and will be restocked.
    const success = wanted.every((found) => found && found.variant.stock === 0 && found.variant.isRestock);
    if (success) {
      addRecord(world.records, 'restock-request', { ...request.body });
      const { language, country } = request.body ?? {};
      for (const sku of skus) {
        // Replace an earlier request for the same size, so that the customer gets only one e-mail.
        world.restockRequests = world.restockRequests.filter(
          (other) => other.email !== email || other.sku !== String(sku),
        );
        world.restockRequests.push({ email, sku: String(sku), language: String(language), country: String(country) });
      }
    }
    return reply.send({ success });
  });
};

export default catalogueGateway;
