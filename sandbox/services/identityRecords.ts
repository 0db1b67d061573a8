import type { SandboxService } from '../service';
import { BRAND_CODES, type Customer } from '../world/customers';
import { ownRecord, refuseData, type Texts } from './identityAccess';

/** Identity provider: reads and changes a customer's profile. */
const identityRecords: SandboxService = async (app, provider) => {
  app.get<{ Params: { userId: string } }>('/services/apexrest/getCCProfileInfo/:userId', async (request) => {
    const customer = ownRecord(provider, request, (one) => one.userId === request.params.userId);
    const { membership } = customer;
    return {
      contactRecord: {
        Id: customer.contactId,
        IsVerified__c: customer.isVerified,
        SFCC_Customer_Id__c: customer.id,
        FirstName: customer.firstName || undefined,
        LastName: customer.lastName,
        Email: customer.email,
        Birthdate: customer.birthdate,
        Gender__c: customer.gender,
        MailingPostalCode: customer.postalCode,
        MobilePhone: customer.phone,
      },
      contactPreferences: BRAND_CODES.map((code) => ({
        Id: customer.consents[code].preferenceId,
        Brand__c: code,
        SMS_OptIn__c: customer.consents[code].sms,
      })),
      programMember: {
        Id: membership.id,
        MembershipNumber: membership.number,
        ProgramId: '0lpSANDBOX0001',
        TermsAndConditionsAccepted__c: customer.termsAccepted,
        EnrollmentChannel: customer.enrollmentChannel,
        Download_Open_Kestrine_App__c: customer.hasOpenedApp.KST,
        Download_Open_Tovrin_App__c: customer.hasOpenedApp.TVR,
      },
      userRecord: { LanguageLocaleKey: customer.locale },
      Country: customer.country,
      data: { SmsSubscriptionNumbers: customer.smsNumbers },
    };
  });

  type RecordRoute = { Params: { version: string; id: string }; Body: Record<string, unknown> | undefined };

  /** Checks that all fields are known and that each value is a string or null. */
  function textFields(body: Record<string, unknown> | undefined, known: readonly string[]): Texts {
    for (const [name, value] of Object.entries(body ?? {})) {
      if (!known.includes(name)) throw refuseData(400, 'INVALID_FIELD', `No such field: ${name}`);
      if (value !== null && typeof value !== 'string') {
        throw refuseData(400, 'JSON_PARSER_ERROR', `${name} must be a string.`);
      }
    }
    return (body ?? {}) as Texts;
  }
  /** Checks a date. Null is valid and clears the date; an empty string is refused. */
  const checkDay = (name: string, day: string | null | undefined) => {
    if (typeof day === 'string' && (!/^\d{4}-\d\d-\d\d$/.test(day) || Number.isNaN(Date.parse(day)))) {
      throw refuseData(400, 'JSON_PARSER_ERROR', `${name} must be a date in the form YYYY-MM-DD.`);
    }
  };

  app.patch<RecordRoute>('/services/data/:version/sobjects/Contact/:id', async (request, reply) => {
    const customer = ownRecord(provider, request, (one) => one.contactId === request.params.id);
    const names = ['FirstName', 'LastName', 'Birthdate', 'MailingPostalCode', 'MobilePhone'];
    const fields = textFields(request.body, names);
    checkDay('Birthdate', fields.Birthdate);
    if ('FirstName' in fields) customer.firstName = fields.FirstName ?? '';
    if ('LastName' in fields) customer.lastName = fields.LastName || 'Customer';
    if ('Birthdate' in fields) customer.birthdate = fields.Birthdate || undefined;
    if ('MailingPostalCode' in fields) customer.postalCode = fields.MailingPostalCode || undefined;
    if ('MobilePhone' in fields) customer.phone = fields.MobilePhone || undefined;
    return reply.code(204).send();
  });

  app.patch<RecordRoute>('/services/data/:version/sobjects/ContactPreference__c/:id', async (request, reply) => {
    const consentsOf = (one: Customer) =>
      Object.values(one.consents).find((consents) => consents.preferenceId === request.params.id);
    const customer = ownRecord(provider, request, (one) => consentsOf(one) !== undefined);
    const fields = textFields(request.body, ['SMS_OptInDate__c', 'SMS_UnsubDate__c']);
    checkDay('SMS_OptInDate__c', fields.SMS_OptInDate__c);
    checkDay('SMS_UnsubDate__c', fields.SMS_UnsubDate__c);
    const consents = consentsOf(customer);
    if (consents) consents.sms = Boolean(fields.SMS_OptInDate__c) && !fields.SMS_UnsubDate__c;
    return reply.code(204).send();
  });

  app.patch<RecordRoute>('/services/data/:version/sobjects/User/:id', async (request, reply) => {
    const customer = ownRecord(provider, request, (one) => one.userId === request.params.id);
    const fields = textFields(request.body, ['LanguageLocaleKey', 'LocaleSidKey']);
    const locale = (['en_CA', 'fr_CA', 'en_US'] as const).find((one) => one === fields.LanguageLocaleKey);
    if (!locale || fields.LocaleSidKey !== locale)
      throw refuseData(400, 'INVALID_OR_NULL_FOR_RESTRICTED_PICKLIST', 'Unknown locale');
    customer.locale = locale;
    return reply.code(204).send();
  });

  app.get<RecordRoute>('/services/data/:version/sobjects/User/:id/password', async (request) => {
    ownRecord(provider, request, (one) => one.userId === request.params.id);
    return { isExpired: false };
  });
};

export default identityRecords;
