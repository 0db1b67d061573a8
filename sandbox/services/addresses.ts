import type { SandboxService } from '../service';
import type { SavedAddress } from '../world/baskets';
import { requireCustomer, shopFault } from './shopperLogin';

/** The customer's address book at the shop. */
const addresses: SandboxService = async (app, { world }) => {
  type Route = { Params: { customerId: string; id: string }; Body: Partial<SavedAddress> | undefined };
  const path = '/customers/:customerId/addresses';

  const change = (list: SavedAddress[], address: SavedAddress, body: Partial<SavedAddress>) => {
    Object.assign(address, body, { address_id: address.address_id });
    if (body.preferred) for (const other of list) other.preferred = other === address;
    return address;
  };

  app.get<Route & { Querystring: { start?: string; count?: string } }>(path, async (request) => {
    const { addresses: list } = requireCustomer(request, world, request.params.customerId);
    const [start, count] = [Number(request.query.start ?? 0), Number(request.query.count ?? 10)];
    if (!(start >= 0 && count >= 0 && count <= 200)) {
      throw shopFault(400, 'InvalidParameterException', '"start" or "count" is out of range.');
    }
    const data = list.toSorted((a, b) => Number(b.preferred) - Number(a.preferred)).slice(start, start + count);
    return { start, count: data.length, total: list.length, ...(data.length ? { data } : {}) };
  });

  app.post<Route>(path, async (request) => {
    const { addresses: list } = requireCustomer(request, world, request.params.customerId);
    const { address_id: id, ...fields } = request.body ?? {};
    if (!id || list.some((one) => one.address_id === id)) {
      throw shopFault(400, 'AddressIdAlreadyExistsException', '"address_id" is missing or taken.');
    }
    const address: SavedAddress = { address_id: id, preferred: !list.length };
    list.push(address);
    return change(list, address, fields);
  });

  const find = (list: SavedAddress[], id: string) => {
    const address = list.find((one) => one.address_id === id);
    if (!address) throw shopFault(404, 'CustomerAddressNotFoundException', 'The customer has no such address.');
    return address;
  };

  app.patch<Route>(`${path}/:id`, async (request) => {
    const { addresses: list } = requireCustomer(request, world, request.params.customerId);
    return change(list, find(list, request.params.id), request.body ?? {});
  });

  app.delete<Route>(`${path}/:id`, async (request, reply) => {
    const { addresses: list } = requireCustomer(request, world, request.params.customerId);
    list.splice(list.indexOf(find(list, request.params.id)), 1);
    return reply.code(204).send();
  });
};

export default addresses;
