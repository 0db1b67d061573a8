import type { SandboxService } from '../service';
import { addCustomer, BRAND_CODES, findCustomer } from '../world/customers';
import { findByUserName, refuseData, requireAdmin } from './identityAccess';
import { sendMail } from './identityMails';

/** Identity provider: registration, forgotten passwords and account deletion. */
const identityAccounts: SandboxService = async (app, provider) => {
  const { world } = provider;

  app.get<{ Params: { email: string } }>('/services/apexrest/getUserProfileInfo/:email', async (request) => {
    requireAdmin(provider, request);
    const customer = findCustomer(world.customers, request.params.email);
    if (!customer) return { response_code: 400 };
    if (!customer.isVerified) sendMail(provider, request, customer, 'confirm');
    return {
      response_code: 200,
      isVerified: customer.isVerified,
      termsAndConditionAccepted: customer.termsAccepted,
      enrollmentChannel: customer.enrollmentChannel,
    };
  });

  app.get<{ Params: { userName: string } }>(
    '/services/apexrest/invokeForgetPasswordEmail/:userName',
    async (request) => {
      requireAdmin(provider, request);
      const customer = findByUserName(provider, request.params.userName);
      if (!customer) return { responseCode: '203', responseMessage: 'User not found' };
      sendMail(provider, request, customer, 'password');
      return { responseCode: '200', responseMessage: 'Email sent' };
    },
  );

  app.post<{ Params: { version: string }; Body: { inputs?: Record<string, unknown>[] } | undefined }>(
    '/services/data/:version/actions/custom/flow/Loyalty_New_Member_Enrollment',
    async (request) => {
      requireAdmin(provider, request);
      const input = request.body?.inputs?.[0] ?? {};
      const email = String(input.emailAddress ?? '')
        .trim()
        .toLowerCase();
      const brand = BRAND_CODES.find((code) => code === input.brand);
      const country = input.country;
      const wrong =
        (!/^\S+@\S+$/.test(email) && 'emailAddress is not a valid e-mail address.') ||
        (typeof input.password !== 'string' && 'password is missing.') ||
        (!brand && 'brand is unknown.') ||
        (country !== 'CA' && country !== 'US' && 'country is unknown.') ||
        (findCustomer(world.customers, email) && 'A user with this e-mail exists.');
      if (wrong) throw refuseData(400, 'INVALID_INPUT', wrong);

      const customer = addCustomer(world.customers, {
        email,
        password: String(input.password),
        firstName: String(input.firstName ?? ''),
        lastName: String(input.lastName || 'Customer'),
        country: country === 'US' ? 'US' : 'CA',
        locale: input.locale === 'French' ? 'fr_CA' : country === 'US' ? 'en_US' : 'en_CA',
        isVerified: false,
      });
      if (brand) customer.consents[brand].email = input.emailSubscribe === true;
      sendMail(provider, request, customer, 'confirm');
      return [
        {
          actionName: 'Loyalty_New_Member_Enrollment',
          errors: null,
          isSuccess: true,
          outputValues: { sfUserId: customer.userId },
        },
      ];
    },
  );

  app.post<{
    Params: { version: string };
    Body: { inputs?: { MembershipNumber?: string }[] } | undefined;
  }>('/services/data/:version/actions/custom/flow/Anonymize_Customer', async (request) => {
    requireAdmin(provider, request);
    const number = request.body?.inputs?.[0]?.MembershipNumber;
    const customer = world.customers.list.find((one) => number && one.membership.number === number);
    if (customer) {
      Object.assign(customer, { firstName: '', lastName: 'Customer' });
      delete customer.phone;
      delete customer.birthdate;
      delete customer.postalCode;
    }
    return [{ actionName: 'Anonymize_Customer', errors: null, isSuccess: true, outputValues: {} }];
  });
};

export default identityAccounts;
