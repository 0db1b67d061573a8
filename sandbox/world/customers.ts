import type { SavedAddress } from './baskets';
import type { Country } from './types';

/** How the identity provider and the CRM write a brand. */
type BrandCode = 'KST' | 'TVR';
export const BRAND_CODES: readonly BrandCode[] = ['KST', 'TVR'];

type Consents = {
  /** Record of the brand's consents at the identity provider. */
  preferenceId: string;
  sms: boolean;
  /** The CRM's channels "EmailPromotional" and "EmailPersonalized". */
  email: boolean;
  push: boolean;
};

export type Membership = {
  id: string;
  number: string;
  /** Absent until the first purchase counts. */
  tier?: 'Tier 1' | 'Tier 2' | 'Tier 3';
  /** Towards the next tier. */
  qualifyingPoints: number;
  spendablePoints: number;
  enrolledOn: string;
};

export type Customer = {
  /** At the shop API. */
  id: string;
  /** At the identity provider: login, contact record. */
  userId: string;
  contactId: string;
  email: string;
  password: string;
  firstName: string;
  /** "Customer" until the person gives a name. */
  lastName: string;
  birthdate?: string;
  phone?: string;
  postalCode?: string;
  country: Country;
  locale: 'en_CA' | 'fr_CA' | 'en_US';
  isVerified: boolean;
  termsAccepted: boolean;
  enrollmentChannel: 'Mobile' | 'Store';
  membership: Membership;
  consents: Record<BrandCode, Consents>;
  hasOpenedApp: Record<BrandCode, boolean>;
  addresses: SavedAddress[];
  /** Roles at the content backend. */
  roles: string[];
  /** Attributes that the app has written on the shop's record, by their own names. */
  attributes: Record<string, unknown>;
  isDeleted: boolean;
};

export type ShopperSession = {
  accessToken: string;
  expiresAt: number;
  /** Guests have a shop id too, but no customer. */
  customerId: string;
  usid: string;
  customer?: Customer;
};

export type IdentitySession = {
  accessToken: string;
  refreshToken: string;
  expiresAt: number;
  customer: Customer;
};

/** Handed out after a sign-in, exchanged for tokens once. */
type IdentityCode = { customer: Customer; clientId: string; redirectUri: string; challenge?: string };
export type MailLink = { customer: Customer; purpose: 'confirm' | 'password' };

export type Customers = {
  list: Customer[];
  /** By access token. */
  shopperSessions: Map<string, ShopperSession>;
  /** Sessions by unused refresh token of the shopper login. */
  shopperRefreshTokens: Map<string, Pick<ShopperSession, 'customerId' | 'usid' | 'customer'>>;
  identitySessions: IdentitySession[];
  identityCodes: Map<string, IdentityCode>;
  /** By the code in the link. */
  mailLinks: Map<string, MailLink>;
};

type Person = Pick<Customer, 'email' | 'firstName' | 'lastName'> &
  Partial<Omit<Customer, 'consents' | 'membership'>> & {
    membership?: Partial<Membership>;
    consents?: Partial<Consents>;
  };

const PASSWORD = 'Sandbox1!';

const PEOPLE: Person[] = [
  {
    email: 'fresh@example.com',
    firstName: 'Noémie',
    lastName: 'Gagnon',
    membership: { enrolledOn: '2026-11-28' },
  },
  {
    email: 'tier1@example.com',
    firstName: 'Priya',
    lastName: 'Raman',
    birthdate: '1994-03-17',
    phone: '(416)555-0133',
    postalCode: 'M6J 1H4',
    membership: { tier: 'Tier 1', qualifyingPoints: 140, spendablePoints: 85 },
    hasOpenedApp: { KST: true, TVR: false },
  },
  {
    email: 'tier2@example.com',
    firstName: 'Camille',
    lastName: 'Bouchard',
    birthdate: '1988-07-02',
    phone: '(514)555-0162',
    postalCode: 'H2T 2M4',
    locale: 'fr_CA',
    membership: { tier: 'Tier 2', qualifyingPoints: 350, spendablePoints: 320 },
    consents: { email: true },
    addresses: [
      {
        address_id: 'home',
        preferred: true,
        first_name: 'Camille',
        last_name: 'Bouchard',
        address1: '412 Avenue du Mont-Royal Est',
        address2: 'App. 3',
        city: 'Montréal',
        state_code: 'QC',
        postal_code: 'H2T 2M4',
        country_code: 'CA',
        phone: '(514)555-0162',
      },
      {
        address_id: 'parents',
        preferred: false,
        first_name: 'Luc',
        last_name: 'Bouchard',
        address1: '75 Rideau Street',
        city: 'Ottawa',
        state_code: 'ON',
        postal_code: 'K1N 5T5',
        country_code: 'CA',
        phone: '(613)555-0121',
      },
    ],
    hasOpenedApp: { KST: true, TVR: true },
  },
  {
    email: 'tier3@example.com',
    firstName: 'Danielle',
    lastName: 'Whitaker',
    birthdate: '1979-12-30',
    phone: '(206)555-0119',
    postalCode: '98122',
    country: 'US',
    locale: 'en_US',
    membership: { tier: 'Tier 3', qualifyingPoints: 910, spendablePoints: 680 },
    consents: { email: true, sms: true, push: true },
    hasOpenedApp: { KST: true, TVR: true },
  },
  {
    email: 'unconfirmed@example.com',
    firstName: 'Owen',
    lastName: 'Leclair',
    isVerified: false,
  },
  {
    email: 'instore@example.com',
    firstName: 'Marguerite',
    lastName: 'Ostrowski',
    phone: '(613)555-0177',
    postalCode: 'K1N 5T5',
    isVerified: false,
    enrollmentChannel: 'Store',
    membership: { tier: 'Tier 1', qualifyingPoints: 60, spendablePoints: 60 },
  },
  {
    email: 'editor@example.com',
    firstName: 'Théo',
    lastName: 'Lambert',
    birthdate: '1991-05-09',
    phone: '(514)555-0105',
    postalCode: 'H3B 1A7',
    membership: { tier: 'Tier 1', qualifyingPoints: 20, spendablePoints: 20 },
    roles: ['Content-Editors-Mobile'],
  },
];

/** The known accounts, nobody signed in. */
export function createCustomers(): Customers {
  const customers: Customers = {
    list: [],
    shopperSessions: new Map(),
    shopperRefreshTokens: new Map(),
    identitySessions: [],
    identityCodes: new Map(),
    mailLinks: new Map(),
  };
  for (const person of PEOPLE) addCustomer(customers, person);
  return customers;
}

export function addCustomer(customers: Customers, person: Person): Customer {
  const number = customers.list.length + 1;
  const digits = (length: number) => String(number).padStart(length, '0');
  const consents = (brand: BrandCode): Consents => ({
    sms: false,
    email: false,
    push: false,
    ...person.consents,
    preferenceId: `a0P${brand}${digits(9)}`,
  });
  const customer: Customer = {
    id: `shopper${digits(8)}`,
    userId: `005CUST${digits(8)}`,
    contactId: `003CONT${digits(8)}`,
    password: PASSWORD,
    country: 'CA',
    locale: 'en_CA',
    isVerified: true,
    termsAccepted: true,
    enrollmentChannel: 'Mobile',
    hasOpenedApp: { KST: false, TVR: false },
    roles: [],
    attributes: {},
    isDeleted: false,
    ...person,
    addresses: structuredClone(person.addresses ?? []),
    consents: { KST: consents('KST'), TVR: consents('TVR') },
    membership: {
      id: `0lM${digits(12)}`,
      number: `6390${digits(10)}`,
      qualifyingPoints: 0,
      spendablePoints: 0,
      enrolledOn: '2024-05-10',
      ...person.membership,
    },
  };
  customers.list.push(customer);
  return customer;
}

export function findCustomer(customers: Customers, email: string): Customer | undefined {
  const wanted = email.trim().toLowerCase();
  return customers.list.find((customer) => !customer.isDeleted && customer.email === wanted);
}
