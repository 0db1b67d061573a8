import { Refusal, type SandboxService } from '../service';
import { findCustomer } from '../world/customers';
import { addRecord } from '../world/records';

const TRIGGERS = ['purchase', 'add-to-cart', 'product-view'];
const BRANDS = ['kestrine', 'tovrin'];

type MarketingEvent = {
  items?: { productId?: string; productVariantId?: string; price?: { currency?: string }[] }[];
  user?: { phone?: string; email?: string };
  trigger?: string;
  brand?: string;
  country?: string;
};

type Subscription = {
  email?: string;
  phoneNumber?: string;
  subscribe?: boolean;
  brand?: string;
  locale?: string;
  location?: string;
};

function check(isRight: unknown, message: string) {
  if (!isRight) throw new Refusal(400, { message });
}

/** The retailer's integration gateway: flags, update check, gift card balance, marketing messages. */
const gateway: SandboxService = async (app, { world, settings }) => {
  app.post('/gcf/salesforceDataFeatureFlags', async () => ({ ...world.flags, ...settings.flags }));

  app.post<{ Body: { appVersion?: string } | undefined }>('/check-for-update-mobile-app', async ({ body }) => {
    check(body?.appVersion, 'appVersion is missing.');
    return { shouldForceUpdate: settings.forceUpdate };
  });

  app.post<{ Body: Record<string, unknown> | undefined }>('/smartclixx/api/v1/balance', async ({ body = {} }) => {
    check(body.siteId, 'siteId is missing.');
    check(/^\d{8}$/.test(String(body.operatorId)), 'operatorId must have eight digits.');
    const card = world.giftCards.find(({ number, pin }) => number === body.cardNumber && pin === body.securityCode);
    return card ? { balance: card.balance / 100, transactionSuccess: true } : { transactionSuccess: false };
  });

  app.post<{ Body: MarketingEvent | undefined }>('/gcf/triggerAttentiveEvent', async ({ body }) => {
    const { items, user, trigger = '', brand = '', country } = body ?? {};
    check(TRIGGERS.includes(trigger), 'trigger is unknown.');
    check(BRANDS.includes(brand), 'brand is unknown.');
    check(country === 'CA' || country === 'US', 'country is unknown.');
    check(user?.email || user?.phone, 'A phone number or an e-mail address is needed.');
    check(!user?.phone || /^\+1\d{10}$/.test(user.phone), 'phone must be +1 and ten digits.');
    check(items?.length && items.every((item) => item.productVariantId), 'items are missing.');
    addRecord(world.records, 'sms-marketing', { ...body });
    return { success: true };
  });

  app.post<{ Body: Subscription | undefined }>('/gcf/smsSubscriptionAction', async ({ body }) => {
    const { email = '', phoneNumber = '', subscribe, brand = '' } = body ?? {};
    check(BRANDS.includes(brand), 'brand is unknown.');
    check(email, 'email is missing.');
    check(phoneNumber.replace(/\D/g, '').length === 10, 'phoneNumber must have ten digits.');
    const customer = findCustomer(world.customers, email);
    if (customer) {
      const number = `+1${phoneNumber.replace(/\D/g, '')}`;
      const others = customer.smsNumbers.filter((one) => one !== number);
      customer.smsNumbers = subscribe === true ? [...others, number] : others;
      customer.consents[brand === 'tovrin' ? 'TVR' : 'KST'].sms = subscribe === true;
    }
    addRecord(world.records, 'sms-subscription', { ...body });
    return { success: true };
  });

  app.post<{ Body: { userEmail?: string; source?: string } | undefined }>('/newsletter', async ({ body }) => {
    check(/^\S+@\S+$/.test(body?.userEmail ?? ''), 'userEmail is not a valid e-mail address.');
    check(body?.source, 'source is missing.');
    addRecord(world.records, 'newsletter', { ...body });
    return { success: true };
  });
};

export default gateway;
