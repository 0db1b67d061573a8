import { randomBytes } from 'node:crypto';

import { Refusal, type SandboxService } from '../service';
import { addRecord } from '../world/records';
import { bearerOf } from './shopperLogin';

const EVENT_KEY = /^(View_Product|Add_To_Cart|Remove_From_Cart|Purchase_Product)_App_(KST|TVR)-(CA|US)-(DEV|PROD)$/;

/** Marketing cloud: issues access tokens and records the events that the app sends with them. */
const journeys: SandboxService = async (app, { world, settings }) => {
  const tokens = new Map<string, number>();

  app.post<{ Body: Record<string, string | undefined> | undefined }>('/v2/token', async ({ body = {} }) => {
    if (body.grant_type !== 'client_credentials') {
      throw new Refusal(400, { error: 'unsupported_grant_type' });
    }
    if (!body.client_id || !body.client_secret || !body.account_id) {
      throw new Refusal(401, { error: 'invalid_client' });
    }
    const token = `journeys.${randomBytes(24).toString('base64url')}`;
    tokens.set(token, Date.now() + settings.tokenLifeSeconds * 1000);
    return { access_token: token, token_type: 'Bearer', expires_in: settings.tokenLifeSeconds };
  });

  app.post<{ Body: { EventDefinitionKey?: string; Data?: object } | undefined }>(
    '/interaction/v1/events',
    async (request, reply) => {
      if ((tokens.get(bearerOf(request) ?? '') ?? 0) <= Date.now()) {
        throw new Refusal(401, { message: 'Not Authorized', errorcode: 0 });
      }
      const { body } = request;
      if (!EVENT_KEY.test(body?.EventDefinitionKey ?? '') || !body?.Data) {
        throw new Refusal(400, { message: 'Unable to queue the event.', errorcode: 30003 });
      }
      const isAscii = /^[\x20-\x7e]*$/.test(JSON.stringify(body));
      if (!isAscii && !/charset=utf-8/i.test(request.headers['content-type'] ?? '')) {
        throw new Refusal(400, { message: 'The content type must include charset=utf-8.', errorcode: 30000 });
      }
      addRecord(world.records, 'journey', { ...body });
      return reply.code(201).send({ eventInstanceId: randomBytes(16).toString('hex') });
    },
  );
};

export default journeys;
