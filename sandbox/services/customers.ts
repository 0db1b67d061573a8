import type { SandboxService } from '../service';
import { languageOf } from '../world/basics';
import type { Customer } from '../world/customers';
import { loyaltyData } from './memberships';
import { endShopperSession, requireCustomer, requireShopper, shopFault } from './shopperLogin';

const customers: SandboxService = async (app, { world }) => {
  app.delete('/customers/auth', async (request, reply) => {
    endShopperSession(world, requireShopper(request, world));
    return reply.code(204).send();
  });

  type CustomerRoute = {
    Params: { customerId: string };
    Querystring: { locale?: string };
    Body: Record<string, unknown> | undefined;
  };

  const toDocument = (customer: Customer, locale = '') => ({
    _type: 'customer',
    customer_id: customer.id,
    email: customer.email,
    login: customer.email,
    first_name: customer.firstName,
    last_name: customer.lastName,
    phone_home: customer.phone,
    ...customer.attributes,
    c_loyaltyData: loyaltyData(world, customer, languageOf(locale)),
  });

  app.get<CustomerRoute>('/customers/:customerId', async (request) => {
    const customer = requireCustomer(request, world, request.params.customerId);
    return toDocument(customer, request.query.locale);
  });

  app.patch<CustomerRoute>('/customers/:customerId', async (request) => {
    const customer = requireCustomer(request, world, request.params.customerId);
    const { body = {} } = request;
    for (const [name, value] of Object.entries(body)) {
      const isKnown = name.startsWith('c_') || name === 'phone_home';
      if (!isKnown || !['string', 'boolean', 'number'].includes(typeof value)) {
        throw shopFault(400, 'PropertyConstraintViolationException', `"${name}" can't be set.`);
      }
    }
    Object.assign(customer.attributes, body);
    if (typeof body.c_email_kestrine_optedIn === 'boolean') {
      customer.consents.KST.email = body.c_email_kestrine_optedIn;
    }
    if (typeof body.c_email_tovrin_optedIn === 'boolean') {
      customer.consents.TVR.email = body.c_email_tovrin_optedIn;
    }
    if (body.c_activityCategory === 'Download Open_the_App') {
      customer.hasOpenedApp[body.c_brand === 'Tovrin' ? 'TVR' : 'KST'] = true;
    }
    return toDocument(customer, request.query.locale);
  });
};

export default customers;
