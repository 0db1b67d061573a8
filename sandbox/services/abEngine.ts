import { Refusal, type SandboxService } from '../service';
import { addRecord } from '../world/records';

const GROUP_ID = '40127';
const CAMPAIGN_ID = '2218';
const METRICS = [
  { ID: 501, Name: 'Add to Cart (Engine API)' },
  { ID: 502, Name: 'Subtotal (Engine API)' },
  { ID: 503, Name: 'Total Items (Engine API)' },
];

type Visit = { AsmtCounted?: (string | number)[]; Data?: Record<string, { Hits?: number }> };

/**
 * A/B tests, with one running campaign. The app first requests its variation group, then the group's campaign. Later
 * it reports the campaign's metrics.
 */
const abEngine: SandboxService = async (app, { world }) => {
  app.post<{ Body: { visits?: Visit[] } | undefined }>('/', async ({ body }) => {
    const visit = body?.visits?.[0];
    if (!visit) return { [GROUP_ID]: { Name: 'Home carousel B' } };

    const id = String(visit.AsmtCounted?.[0]);
    if (!visit.Data) {
      if (id !== GROUP_ID) throw new Refusal(400, { message: `No variation group ${id}.` });
      const bestsellers = world.catalogue.products.filter((product) => product.isBestseller);
      return {
        [CAMPAIGN_ID]: {
          Name: 'Home carousel',
          Metrics: METRICS,
          VariationGroup_LiveVariables: Object.fromEntries(
            bestsellers.slice(0, 6).map((product, index) => [`product${index + 1}`, product.id]),
          ),
        },
      };
    }

    if (id !== CAMPAIGN_ID) throw new Refusal(400, { message: `No campaign ${id}.` });
    const unknown = Object.keys(visit.Data).find((metric) => !METRICS.some(({ ID }) => String(ID) === metric));
    if (unknown) throw new Refusal(400, { message: `No metric ${unknown}.` });
    addRecord(world.records, 'ab', { data: visit.Data });
    return {};
  });
};

export default abEngine;
