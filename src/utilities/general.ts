import { COUNTRY, US } from '@/constants/app';
import { FORMS } from '@/constants/forms';
import { baseTranslator } from '@/localisation';
import { contact } from '@/localisation/contact';
import { showAlert } from '@/platform/dialogs';

import { iPhone5 } from './iPhoneWidths';
import { isPrice, writePrice } from './prices';

export * from './stores';
export {
  getPickerScrollScalerOnboardingBirthdayiOS,
  getPickerScrollScalerOnboardingCountryiOS,
  getPickerScrollScalerOnboardingStateiOS,
  getPickerScrollScalerProfileBirthdayiOS,
  getPickerScrollScalerProfileCountryiOS,
  getPickerScrollScalerProfileStateiOS,
} from './iPhoneWidths';
export {
  getCategoryContentURL,
  getCategoryStoriesURL,
  getExternalLink,
  getProductURL,
  getShopHomeContentURL,
  getSyteContentURL,
} from './addresses';
/** "fr-CA", "en-US" or "en-CA" here; `selectLang` writes them with an underscore. */
export { getLocale as selectLang, getLocaleForSalesforce as getLocale } from '@/localisation/locale';

// --- Prices. "$12.50", in French "12,50 $" with a blank; `screens.ts` writes it without.

export const formatPriceString = (value: number | string): string => writePrice(value, ' $');

export function formatPrice(value: unknown): string | undefined {
  return isPrice(value) ? formatPriceString(value) : undefined;
}

export function formatPriceWithZeroSubstitute(value: unknown, substitute: string): string | undefined {
  return value === 0 ? substitute : formatPrice(value);
}

// --- Checks

export const validateEmail = (text: string): boolean => FORMS.isValidEmail.test(text);
export const validatePostalCode = (text: string): boolean => FORMS.isValidPostalCode.test(text);
export const validateZipCode = (text: string): boolean => FORMS.isValidZipCode.test(text);

/** Ten digits, however they are written. No digit at all is valid too: the number is optional. */
export function validatePhoneNumber(text: string): boolean {
  const digits = text.replace(/\D/g, '');
  if (!digits) return true;
  return FORMS.isValidPhoneNumber.test(`(${digits.slice(0, 3)})${digits.slice(3, 6)}-${digits.slice(6)}`);
}

/** Luhn check of a card number. */
export function mod10Check(text: string): boolean {
  if (/[^\d\s-]/.test(text)) return false;
  const digits = Array.from(text.replace(/\D/g, ''), Number).reverse();
  const sum = digits.reduce((total, digit, index) => {
    const weighted = index % 2 ? digit * 2 : digit;
    return total + (weighted > 9 ? weighted - 9 : weighted);
  }, 0);
  return sum % 10 === 0;
}

// --- Texts, colours, orders

export function ellipsifyString(text: string, maximumLength: number): string {
  return text.length > maximumLength ? `${text.slice(0, maximumLength)}...` : text;
}

/** A colour such as "rgb(37, 37, 43)" with another opacity. */
export function rgba(color: string, alpha: number): string {
  const [red, green, blue] = color.match(/\d+/g) ?? [];
  return `rgba(${red}, ${green}, ${blue}, ${alpha})`;
}

interface Order {
  order_no: string;
  c_ATGLegacyOrder?: boolean;
}

/** What the barcode of an order says. Numbers of the former shop system are filled up with zeros. */
export function createBarcodeValue({ order_no: number, c_ATGLegacyOrder: isLegacy }: Order): string {
  return isLegacy && number.length < 15 ? `${number.slice(0, 5)}000${number.slice(5)}` : number;
}

export const formatOrderId = (order: Order): string => order.order_no;

interface StyledProduct {
  originalStyleId?: string;
  originalStyle?: string;
  productId?: string;
}

export function getProductStyleId({ originalStyleId, originalStyle, productId }: StyledProduct): string | undefined {
  return originalStyleId || originalStyle || productId;
}

/** Colour names without what follows their first comma. */
export const getColorName = (names: readonly string[] = []): string[] => names.map((name) => name.split(',')[0] ?? '');

export const getISOCountryCode = (code: string): 'USA' | 'CAN' => (code === US ? 'USA' : 'CAN');

export const getLoyaltyPhoneNumber = (): string => (COUNTRY === US ? contact.phoneUnitedStates : contact.phoneCanada);

export const push = <Item>(list: readonly Item[], item: Item): Item[] => [...list, item];

export function stageWishlistItem<Item, Staged>(
  _state: unknown,
  items: readonly Item[],
  staged: readonly Staged[],
  action: { type: string; wishlistItemIndex: number },
) {
  return [...staged, { stagingType: action.type, item: items[action.wishlistItemIndex] }];
}

/** The body of an answer; fails with the status code unless the answer is good or any will do. */
export async function handleErrors(response: Response, acceptsAnyStatus = false): Promise<unknown> {
  if (!response.ok && !acceptsAnyStatus) throw new Error(String(response.status));
  return response.json();
}

// --- Views

/** Opening and closing of the shop's category screens. */
export const animationConfig = {
  animation: 'spring',
  config: {
    stiffness: 1000,
    damping: 500,
    mass: 3,
    overshootClamping: true,
    restDisplacementThreshold: 0.01,
    restSpeedThreshold: 0.01,
  },
} as const;

export const checkIfIPhone5 = iPhone5;

export function showSaveProfileAlert(onNo: () => void, onYes: () => void): void {
  showAlert('', baseTranslator.t('profile.personalInfo.saveToProfile'), [
    { text: baseTranslator.t('profile.personalInfo.no'), onPress: onNo },
    { text: baseTranslator.t('profile.personalInfo.yes'), onPress: onYes },
  ]);
}

interface TabPlace {
  screenWidth: number;
  scrollViewWidth: number;
  tabPosition: number;
  tabWidth: number;
  widthOfRemainingIcons: number;
}

/** Where a row of tabs scrolls to, so that a tab stands in the middle as far as the row reaches. */
export function getScrollToPosition(place: TabPlace): number {
  const half = (place.screenWidth - place.tabWidth) / 2;
  const offset = place.tabPosition - half;
  if (offset < 0) return 0;
  return place.widthOfRemainingIcons < half ? place.scrollViewWidth - place.screenWidth : offset;
}
