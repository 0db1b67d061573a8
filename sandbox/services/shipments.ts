import type { FastifyRequest } from 'fastify';

import type { SandboxService } from '../service';
import type { Address } from '../world/baskets';
import { taxRate } from '../world/taxes';
import { methodDocument } from './basketDocument';
import { answerBasket, ownBasket } from './baskets';
import { addUp, applicableMethods } from './basketSums';
import type { Reader } from './productDocument';
import { shopFault } from './shopperLogin';

const FIELDS = [
  'first_name',
  'last_name',
  'address1',
  'address2',
  'city',
  'country_code',
  'state_code',
  'postal_code',
  'phone',
] as const;
const POSTAL_CODES = { CA: /^[A-Z]\d[A-Z] ?\d[A-Z]\d$/i, US: /^\d{5}(-?\d{4})?$/ };

/** Returns the address in the body. Refuses incomplete addresses and those in another country. */
function readAddress(body: unknown, { country }: Pick<Reader, 'country'>): Address {
  const sent = { ...(body as Record<string, unknown>) };
  const address: Address = {};
  for (const name of FIELDS) if (typeof sent[name] === 'string') address[name] = sent[name];
  const wrong =
    (!address.address1?.trim() && 'address1') ||
    (!address.city?.trim() && 'city') ||
    (address.country_code !== country && 'country_code') ||
    (taxRate(country, address.state_code ?? '') === undefined && 'state_code') ||
    (!POSTAL_CODES[country].test(address.postal_code?.trim() ?? '') && 'postal_code');
  if (wrong) throw shopFault(400, 'InvalidAddressException', `"${wrong}" is missing or wrong.`);
  return address;
}

type ShipmentRoute = { Params: { basketId: string; shipmentId: string } };

/** Addresses and shipping methods of a basket. */
const shipments: SandboxService = async (app, { world }) => {
  const path = '/baskets/:basketId/shipments/:shipmentId';

  function ownShipment(request: FastifyRequest<ShipmentRoute>) {
    const own = ownBasket(request, world);
    if (request.params.shipmentId !== 'me') {
      throw shopFault(404, 'ShipmentNotFoundException', 'The basket has no such shipment.');
    }
    return own;
  }

  app.put<ShipmentRoute & { Querystring: { shouldValidateForSameDayShipping?: string } }>(
    `${path}/shipping_address`,
    async (request) => {
      const { basket, reader } = ownShipment(request);
      basket.shipping.address = readAddress(request.body, reader);
      basket.shipping.mayComeSameDay = request.query.shouldValidateForSameDayShipping === 'true';
      return answerBasket(world, basket, reader);
    },
  );

  app.get<ShipmentRoute>(`${path}/shipping_methods`, async (request) => {
    const { basket, reader } = ownShipment(request);
    const { goods } = addUp(world, basket, reader);
    return {
      _type: 'shipping_method_result',
      applicable_shipping_methods: applicableMethods(world, basket, reader).map((method) =>
        methodDocument(method, goods, reader),
      ),
    };
  });

  app.put<ShipmentRoute & { Querystring: { fromStoreId?: string }; Body: { id?: unknown } | undefined }>(
    `${path}/shipping_method`,
    async (request) => {
      const { basket, reader } = ownShipment(request);
      const { fromStoreId: storeId = '' } = request.query;
      const method = applicableMethods(world, basket, reader).find(({ id }) => id === request.body?.id);
      if (!method)
        throw shopFault(
          400,
          'InvalidShippingMethodIdException',
          'This shipping method is not available for the basket.',
        );
      if (storeId && !world.stores.some(({ id }) => id === storeId)) {
        throw shopFault(400, 'StoreNotFoundException', `No store with the id "${storeId}" exists.`);
      }
      Object.assign(basket.shipping, { methodId: method.id, storeId: storeId || undefined });
      return answerBasket(world, basket, reader);
    },
  );

  app.put<{ Params: { basketId: string } }>('/baskets/:basketId/billing_address', async (request) => {
    const { basket, reader } = ownBasket(request, world);
    // Unlike the shipping address, the billing address may be in the other country.
    const country = (request.body as Address | undefined)?.country_code === 'US' ? 'US' : 'CA';
    basket.billingAddress = readAddress(request.body, { country });
    return answerBasket(world, basket, reader);
  });
};

export default shipments;
