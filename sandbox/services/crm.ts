import { createHash } from 'node:crypto';

import type { SandboxService } from '../service';
import { BRAND_CODES, findCustomer } from '../world/customers';
import { refuseData, requireAdmin } from './identityAccess';

/** CRM: the customer ids of the marketing services, and the customers' consents. */
const crm: SandboxService = async (app, provider) => {
  const { world } = provider;

  app.post<{ Body: Record<string, unknown> | undefined }>('/services/apexrest/sfid/customer', async (request) => {
    requireAdmin(provider, request);
    const { body = {} } = request;
    const brand = BRAND_CODES.find((code) => code === body.Brand);
    if (typeof body.Email !== 'string' || !body.Email || !brand) {
      throw refuseData(400, 'INVALID_INPUT', 'Email or Brand is missing.');
    }
    const customer = findCustomer(world.customers, body.Email);
    // Guests who place an order get a contact id, too. Derive it from the e-mail address, so that it never changes.
    const id =
      customer?.contactId ??
      `003G${createHash('sha256').update(body.Email.toLowerCase()).digest('hex').slice(0, 14).toUpperCase()}`;
    if (body.Type === 'Lookup') return { CustomerID: id };
    if (body.Type !== 'Update') throw refuseData(400, 'INVALID_INPUT', 'Type is unknown.');

    const events = Array.isArray(body.Events) ? (body.Events as Record<string, unknown>[]) : [];
    for (const { Channel, OptIn } of events) {
      const consents = customer?.consents[brand];
      if (consents && Channel === 'AppPush') consents.push = OptIn === true;
      if (consents && Channel === 'EmailPromotional') consents.email = OptIn === true;
    }
    return {
      CustomerID: id,
      Events: events.map(({ Brand = brand, Channel, OptIn }) => ({
        Brand,
        Channel,
        OptIn: OptIn === true,
      })),
    };
  });
};

export default crm;
