import { customerLeft } from './customerLeft';
import { rootReducer } from './rootReducer';

type Tree = { [name: string]: unknown };
const LEFT = 'of the customer who left';
const isTree = (value: unknown): value is Tree => typeof value === 'object' && value !== null && !Array.isArray(value);

/** Puts customer data into every field, and adds one field to every record. */
const fill = (state: unknown): unknown => {
  if (Array.isArray(state)) return [LEFT];
  if (!isTree(state)) return LEFT;
  return { ...Object.fromEntries(Object.entries(state).map(([name, value]) => [name, fill(value)])), more: LEFT };
};

/** Lists the fields that still contain customer data. Returns only the slice's name if nothing in it has changed. */
function leftIn(slot: string, before: unknown, after: unknown): string[] {
  if (before === after) return [slot];
  if (isTree(before) && isTree(after)) {
    return Object.keys(after).flatMap((name) => leftIn(`${slot}.${name}`, before[name], after[name]));
  }
  return JSON.stringify(after)?.includes(LEFT) ? [slot] : [];
}

/** These slices and fields hold no customer data, or are reset elsewhere. */
const STAYS = [
  'PDP',
  'PLP',
  'analytics',
  'app.config',
  'app.toasts',
  'featureFlags',
  'homeCMS',
  'marketingCloud',
  'network',
  'productBadges',
  'reviews.fieldsOrdered',
  'reviews.formFieldsOrdered',
  'reviews.formRound',
  'session',
  'siteSpect',
  'subCategories',
  'tmxSession',
  'topCategories',
];

it("removes the customer's data from the store at sign-out", () => {
  const empty = rootReducer(undefined, { type: '' });
  const full = fill(empty) as Tree;
  delete full.more;
  const after = rootReducer(full as unknown as typeof empty, customerLeft()) as unknown as Tree;

  const left = Object.keys(after).flatMap((slot) => leftIn(slot, full[slot], after[slot]));
  const inPart = left.filter((field) => !STAYS.includes(field));
  expect(left.filter((field) => !inPart.includes(field)).sort()).toEqual(STAYS);
  // Leave out `auth`: the sign-out changes its status later, when the guest session is open.
  expect(inPart.filter((field) => !field.startsWith('auth.'))).toEqual([
    'storeLocator.receivedAt',
    'storeLocator.stores',
    'loyaltyCore.productsEarlyAccessCarousel',
    'loyaltyCore.earlyAccessStatus',
    'loyaltyCore.productsExclusiveMemberPrice',
    'ShopSimilar.inspirationGallery',
    'draftMode.requests',
    'draftMode.selectedChangesetId',
    'draftMode.selectedLanguage',
    'draftMode.changesetList',
    'draftMode.status',
    'draftMode.more',
  ]);
  expect(inPart).not.toContain('auth.roles');
});
