import type { SandboxService } from '../service';
import { languageOf } from '../world/basics';
import type { Customer } from '../world/customers';
import { BIRTHDAY_GIFT } from '../world/promotions';
import type { Language } from '../world/types';
import { endShopperSessions, requireCustomer, requireShopper, shopFault } from './shopperLogin';

type Reward = { id: string; discountType?: string; from: string; texts: Record<Language, RewardTexts> };
type RewardTexts = { text: string; desc: string; finePrintLine1?: string };

const TIERS = ['Tier 1', 'Tier 2', 'Tier 3'];

/** `from`: the lowest tier that gets it. */
const REWARDS: Reward[] = [
  {
    id: BIRTHDAY_GIFT.code,
    discountType: 'AMOUNT',
    from: 'Tier 1',
    texts: {
      en: { text: BIRTHDAY_GIFT.text.en, desc: '$15 for you', finePrintLine1: 'Valid for 30 days from your birthday.' },
      fr: {
        text: BIRTHDAY_GIFT.text.fr,
        desc: '15 $ pour vous',
        finePrintLine1: 'Valide 30 jours après votre anniversaire.',
      },
    },
  },
  {
    id: 'REDEEM',
    from: 'Tier 1',
    texts: {
      en: { text: 'Redeem your points', desc: '150 points make $5' },
      fr: { text: 'Échange de points', desc: '150 points valent 5 $' },
    },
  },
  {
    id: 'SHIPFREE',
    from: 'Tier 2',
    texts: {
      en: { text: 'Free shipping', desc: 'On every order' },
      fr: { text: 'Livraison gratuite', desc: 'Pour chaque commande' },
    },
  },
  {
    id: 'DOUBLE',
    from: 'Tier 3',
    texts: {
      en: { text: 'Double points days', desc: 'Four times a year' },
      fr: { text: 'Journées de points en double', desc: 'Quatre fois par année' },
    },
  },
];

function isBirthdayNear(birthdate: string | undefined): boolean {
  if (!birthdate) return false;
  const now = new Date();
  const [, month = 1, day = 1] = birthdate.split('-').map(Number);
  return [0, 1].some((years) => {
    const birthday = Date.UTC(now.getUTCFullYear() + years, month - 1, day);
    const days = (birthday - now.getTime()) / 86_400_000;
    return days > -1 && days <= 14;
  });
}

/** The shop hands the loyalty programme's record on as a text. */
function loyaltyData(customer: Customer, language: Language): string {
  const { membership, consents, hasOpenedApp } = customer;
  const tier = TIERS.indexOf(membership.tier ?? '');
  return JSON.stringify({
    loyaltyProgramMemberId: membership.id,
    qualifying: { level: membership.tier, points: { balance: membership.qualifyingPoints } },
    nonQualifying: { points: { balance: membership.spendablePoints } },
    enrollmentDate: membership.enrolledOn,
    eligibleRewards: REWARDS.filter((reward) => TIERS.indexOf(reward.from) <= tier).map(
      ({ id, discountType, texts }) => ({ id, discountType, ...texts[language] }),
    ),
    nonTransactionalActivities: {
      downloadedAppKST: hasOpenedApp.KST,
      downloadedAppTOV: hasOpenedApp.TVR,
      emailSubscribedKST: consents.KST.email,
      emailSubscribedTOV: consents.TVR.email,
      pushNotificationsKST: consents.KST.push,
      pushNotificationsTOV: consents.TVR.push,
      shopWebOrApp: tier >= 0,
      shopStore: customer.enrollmentChannel === 'Store' || tier >= 1,
      birthdayInTwoWeeks: isBirthdayNear(customer.birthdate),
    },
  });
}

const customers: SandboxService = async (app, { world }) => {
  app.delete('/customers/auth', async (request, reply) => {
    endShopperSessions(world, requireShopper(request, world).customerId);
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
    c_loyaltyData: loyaltyData(customer, languageOf(locale)),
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
