import type { SandboxService } from '../service';
import type { World } from '../world';
import { languageOf } from '../world/basics';
import type { Customer } from '../world/customers';
import { journalDocument, membershipOf, type Tier, TIERS } from '../world/memberships';
import { BIRTHDAY_GIFT, birthdayDollars, THANKS } from '../world/promotions';
import type { Language } from '../world/types';
import { requireShopper, shopFault } from './shopperLogin';

type Reward = { id?: string; discountType?: string; from: Tier; texts: Record<Language, RewardTexts> };
type RewardTexts = { text: string; desc: string; finePrintLine1?: string };

/** `from` is the lowest tier that gets the reward. */
const REWARDS: Reward[] = [
  {
    from: 'Tier 1',
    texts: {
      en: { text: 'Redeem your points', desc: '150 points make $5' },
      fr: { text: 'Échange de points', desc: '150 points valent 5 $' },
    },
  },
  {
    from: 'Tier 2',
    texts: {
      en: { text: 'Free shipping', desc: 'On every order' },
      fr: { text: 'Livraison gratuite', desc: 'Pour chaque commande' },
    },
  },
  {
    id: THANKS.code,
    discountType: 'PERCENTAGE',
    from: 'Tier 2',
    texts: {
      en: { text: THANKS.text.en, desc: 'Thank you' },
      fr: { text: THANKS.text.fr, desc: 'Merci' },
    },
  },
  {
    from: 'Tier 3',
    texts: {
      en: { text: 'Double points days', desc: 'Four times a year' },
      fr: { text: 'Journées de points en double', desc: 'Quatre fois par année' },
    },
  },
];

function birthdayGift(dollars: number): Reward {
  const { en, fr } = BIRTHDAY_GIFT.text;
  return {
    id: BIRTHDAY_GIFT.code,
    discountType: 'AMOUNT',
    from: 'Tier 1',
    texts: {
      en: { text: en, desc: `$${dollars} for you`, finePrintLine1: 'Valid for 30 days from your birthday.' },
      fr: { text: fr, desc: `${dollars} $ pour vous`, finePrintLine1: 'Valide 30 jours après votre anniversaire.' },
    },
  };
}

function rewardsOf(world: World, customer: Customer): Reward[] {
  const { tier } = customer.membership;
  if (!tier) return [];
  const rewards = REWARDS.filter(({ from }) => TIERS.indexOf(from) <= TIERS.indexOf(tier));
  const dollars = birthdayDollars(world, customer);
  return dollars ? [birthdayGift(dollars), ...rewards] : rewards;
}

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

/** Returns the member's loyalty record as a JSON string, the form in which the shop sends it. */
export function loyaltyData(world: World, customer: Customer, language: Language): string {
  const { consents, hasOpenedApp } = customer;
  const membership = membershipOf(customer);
  return JSON.stringify({
    loyaltyProgramMemberId: membership.id,
    qualifying: { level: membership.tier, points: { balance: membership.qualifyingPoints } },
    nonQualifying: { points: { balance: membership.spendablePoints } },
    enrollmentDate: membership.enrolledOn,
    eligibleRewards: rewardsOf(world, customer).map(({ id, discountType, texts }) => ({
      id,
      discountType,
      ...texts[language],
    })),
    nonTransactionalActivities: {
      downloadedAppKST: hasOpenedApp.KST,
      downloadedAppTOV: hasOpenedApp.TVR,
      emailSubscribedKST: consents.KST.email,
      emailSubscribedTOV: consents.TVR.email,
      pushNotificationsKST: consents.KST.push,
      pushNotificationsTOV: consents.TVR.push,
      shopWebOrApp: membership.hasShoppedOnline,
      shopStore: membership.hasShoppedInStore,
      birthdayInTwoWeeks: isBirthdayNear(customer.birthdate),
    },
  });
}

/** Loyalty programme: the history of a member's points. */
const memberships: SandboxService = async (app, { world }) => {
  app.get<{ Querystring: { locale?: string } }>('/loyalty/history', async (request) => {
    const { customer } = requireShopper(request, world);
    if (!customer) throw shopFault(403, 'CustomerAccessDeniedException', 'Guests have no points.');
    const membership = membershipOf(customer);
    const journal = journalDocument(membership, languageOf(request.query.locale ?? ''));
    return {
      c_transactionHistory: JSON.stringify({
        serviceDataAvailable: true,
        isLoyaltyCustomer: true,
        loyaltyProgramMemberId: membership.id,
        loyaltyProgramMemberNumber: membership.number,
        programName: 'Halcyra',
        fullName: `${customer.firstName} ${customer.lastName}`,
        transactionJournal: { count: journal.length, listOfTransactionJournals: journal },
      }),
    };
  });
};

export default memberships;
