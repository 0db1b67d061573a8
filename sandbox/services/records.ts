import { Refusal, type SandboxService } from '../service';
import type { AppRecord } from '../world/records';

/**
 * Stores what the app reports to vendors that return no data, such as analytics events and crash reports. Tests and
 * developers can read the records.
 */
const records: SandboxService = async (app, { world }) => {
  app.post<{ Body: unknown }>('/', async ({ body }, reply) => {
    const received = Array.isArray(body) ? body : [body];
    for (const record of received) {
      if (typeof record?.kind !== 'string') {
        throw new Refusal(400, { message: 'Every record needs a "kind", such as "analytics".' });
      }
    }
    const receivedAt = new Date().toISOString();
    world.records.push(...received.map((record: AppRecord) => ({ ...record, receivedAt })));
    return reply.code(204).send();
  });

  app.get<{ Querystring: { kind?: string } }>('/', async ({ query }) =>
    world.records.filter((record) => !query.kind || record.kind === query.kind),
  );

  app.delete<{ Querystring: { kind?: string } }>('/', async ({ query }, reply) => {
    const kept = query.kind ? world.records.filter((record) => record.kind !== query.kind) : [];
    world.records.splice(0, Infinity, ...kept);
    return reply.code(204).send();
  });
};

export default records;
