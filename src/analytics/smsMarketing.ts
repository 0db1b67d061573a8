import { getBrand } from '@/config/brand';
import { getCountry, getCurrency } from '@/config/country';
import type { PersonalInfo } from '@/domain/customer';
import type { Product } from '@/domain/product';
import { mergedTranslator } from '@/localisation';
import { getLocale } from '@/localisation/locale';
import { describeFailure } from '@/runtime/failures';
import { LogService } from '@/runtime/LogService';
import { withActivityIndicator } from '@/services/http/activityIndicator';
import { ApiGo } from '@/services/http/ApiGo';
import { formatPhone, internationalPhone } from '@/utilities/fieldRules';
import { minPrice } from '@/utilities/prices';
import { getProductURL } from '@/utilities/webAddresses';

export const AttentiveTrigger = {
  PURCHASE: 'purchase',
  ADD_TO_CART: 'add-to-cart',
  PRODUCT_VIEW: 'product-view',
} as const;
export type AttentiveTrigger = (typeof AttentiveTrigger)[keyof typeof AttentiveTrigger];

/** The part of the app in which the customer has agreed to text messages. */
export const Locations = { CHECKOUT: 'checkout', REGISTRATION: 'registration' } as const;
type SubscriptionLocation = (typeof Locations)[keyof typeof Locations];

interface MessageItem {
  productId: string;
  productVariantId: string;
  productImage?: string;
  productUrl: string;
  name?: string;
  price: { value?: number; currency: string }[];
  quantity?: number;
}

interface MessageUser {
  phone?: string;
  email?: string;
}

interface EventPayload {
  items: MessageItem[];
  user: MessageUser;
}

type Profile = Pick<PersonalInfo, 'phone' | 'email'> | undefined;

/** A line of the order, with the fields that the purchase event contains. */
interface PurchasedLine {
  masterId?: string;
  c_variationGroupId?: string;
  productId: string;
  imageUrl?: string;
  name?: string;
  quantity: number;
  salePrice?: number;
  listPrice?: number;
  promotionPrice?: number;
  finalPrice?: number;
}

export async function triggerAttentiveEvent(trigger: AttentiveTrigger, payload: EventPayload): Promise<unknown> {
  try {
    const body = { ...payload, trigger, brand: getBrand(), country: getCountry() };
    return (await ApiGo.post<unknown>('gcf/triggerAttentiveEvent', body)).data;
  } catch (error) {
    LogService.error('triggerAttentiveEvent', `Error with the endpoint: ${trigger}`, error);
    return undefined;
  }
}

const isBlank = (text: string | undefined) => !text?.trim();

export class AttentivePayloadBuilder {
  static readonly currency = getCurrency();

  static createProductItem(product: Product, productVariantId: string, price: number | undefined): MessageItem {
    return {
      productId: product.masterProductId,
      productVariantId,
      productImage: product.images?.[0],
      productUrl: getProductURL(productVariantId),
      name: product.name,
      price: [{ value: price, currency: AttentivePayloadBuilder.currency }],
    };
  }

  static validatePayload({ user }: { user: MessageUser }): void {
    if (isBlank(user.phone) && isBlank(user.email)) {
      throw new Error('Phone field required if email is not provided.');
    }
  }

  static addUserData(items: MessageItem[], profile: Profile): EventPayload {
    const user: MessageUser = { email: profile?.email };
    const phone = internationalPhone(profile?.phone ?? '');
    if (phone) user.phone = phone;
    AttentivePayloadBuilder.validatePayload({ user });
    return { items, user };
  }

  static productView({ product, userProfile }: { product: Product; userProfile: Profile }): EventPayload {
    const { promotionPrice, salePrice, listPrice } = product;
    const isPromoted = Boolean(promotionPrice && salePrice && listPrice);
    const items = product.variants.map((variant) =>
      AttentivePayloadBuilder.createProductItem(
        product,
        variant.product_id,
        isPromoted ? promotionPrice : variant.price,
      ),
    );
    return AttentivePayloadBuilder.addUserData(items, userProfile);
  }

  static addToCart(added: {
    product: Product;
    userProfile: Profile;
    selectedSkuId: string;
    selectedPrice: number | undefined;
  }): EventPayload {
    const { product, selectedSkuId, selectedPrice, userProfile } = added;
    const item = AttentivePayloadBuilder.createProductItem(product, selectedSkuId, selectedPrice);
    return AttentivePayloadBuilder.addUserData([item], userProfile);
  }

  static purchase({ cartData, userProfile }: { cartData: PurchasedLine[]; userProfile: Profile }): EventPayload {
    const items = cartData.map((line) => ({
      // The master product's id is the colour's id without its last three characters. Ids of gift cards stay the same.
      productId: line.masterId || (line.c_variationGroupId ?? '').replace(/[\d_]{3}$/, ''),
      productVariantId: line.productId,
      productImage: line.imageUrl,
      productUrl: getProductURL(line.productId),
      name: line.name,
      price: [{ value: minPrice(line), currency: AttentivePayloadBuilder.currency }],
      quantity: line.quantity,
    }));
    return AttentivePayloadBuilder.addUserData(items, userProfile);
  }
}

type EventKind = 'productView' | 'addToCart' | 'purchase';

function report(kind: EventKind, trigger: AttentiveTrigger, build: () => EventPayload): void {
  try {
    void triggerAttentiveEvent(trigger, build());
  } catch (error) {
    LogService.error('AttentiveService', `Error with the ${kind}`, error);
  }
}

type ArgumentsOf<Kind extends EventKind> = Parameters<(typeof AttentivePayloadBuilder)[Kind]>[0];

/** Reports customer events to the SMS marketing provider. Never rejects. */
export class AttentiveService {
  static async productView(seen: ArgumentsOf<'productView'>): Promise<void> {
    report('productView', AttentiveTrigger.PRODUCT_VIEW, () => AttentivePayloadBuilder.productView(seen));
  }

  static async addToCart(added: ArgumentsOf<'addToCart'>): Promise<void> {
    report('addToCart', AttentiveTrigger.ADD_TO_CART, () => AttentivePayloadBuilder.addToCart(added));
  }

  static async purchase(bought: ArgumentsOf<'purchase'>): Promise<void> {
    report('purchase', AttentiveTrigger.PURCHASE, () => AttentivePayloadBuilder.purchase(bought));
  }
}

interface SmsSubscription {
  email: string;
  phoneNumber: string;
  subscribe: boolean;
  location?: SubscriptionLocation;
}

/** Subscribes a phone number to text messages. Rejects on failure. */
export function subscribeUsersToAttentive(subscription: SmsSubscription, isOverlayShown = true) {
  // The service doesn't accept a country code, which stored numbers can have.
  const phoneNumber = formatPhone(subscription.phoneNumber);
  return ApiGo.post<unknown>(
    'gcf/smsSubscriptionAction',
    { ...subscription, phoneNumber, brand: getBrand(), locale: getLocale() },
    withActivityIndicator(isOverlayShown),
  );
}

/** Subscribes the customer if the SMS box in the form is ticked. Rejects on failure. */
export async function smsSuscriptionHelper(form: {
  smsSubscription?: boolean;
  phone?: string;
  email?: string;
}): Promise<void> {
  const { smsSubscription, phone, email } = form;
  if (!smsSubscription || !phone || !email) return;
  try {
    await subscribeUsersToAttentive({ email, phoneNumber: phone, subscribe: true, location: Locations.REGISTRATION });
  } catch (error) {
    const failure = describeFailure(error);
    LogService.error('Authentication', `smsSignUp: ${JSON.stringify(failure)}`, error);
    const message = error instanceof Error ? error.message : '';
    throw new Error(message || mergedTranslator.t('global.error.errorMessage'));
  }
}
