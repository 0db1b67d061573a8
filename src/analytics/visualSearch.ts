import { getBuildSetting } from '@/config/buildSettings';
import { KEYS } from '@/constants/navigation';
import type { BasketLine } from '@/domain/basket';
import type { SyteEventInfo } from '@/domain/visualSearch';
import { describeFailure } from '@/runtime/failures';
import { createMeasuredClient } from '@/services/http/HttpService';

/** Client for the event tracker of the visual-search vendor. */
const SyteAnalyticsAPI = createMeasuredClient({ baseURL: getBuildSetting('SYTE_ANALYTICS_BASE_URL') });

interface Visitor {
  sessionId?: string;
  userId?: string;
}

interface TrackedEvent extends Visitor {
  name: string;
  tags: string;
  /** The page on which the event happened. */
  page: string;
  body?: object;
}

/** Sends an event without waiting for the response. A failed event is not sent again. */
function send({ name, tags, page, sessionId, userId, body }: TrackedEvent): void {
  const params = {
    tags,
    name,
    session_id: sessionId,
    syte_uuid: userId,
    syte_url_referer: page,
    account_id: getBuildSetting('SYTE_ACCOUNT_ID'),
    sig: getBuildSetting('SYTE_SIGNATURE'),
  };
  SyteAnalyticsAPI.post('/et', body, { params, headers: { 'Content-Type': 'application/json' } }).catch(
    (error: unknown) => console.log('SyteServiceApi ', describeFailure(error)),
  );
}

/** Creates a request body with the event's data as a JSON string, which the tracker expects for most events. */
const wrapped = (data: object) => ({ rawData: JSON.stringify(data) });

export const syteProductView = (productId: string, sessionId?: string, userId?: string): void =>
  send({
    name: 'fe_page_view',
    tags: 'ecommerce',
    page: 'productView',
    sessionId,
    userId,
    body: { sku: productId },
  });

export const syteResultClicked = ({
  productId,
  info,
  ...visitor
}: Visitor & { productId: string; info: SyteEventInfo }): void =>
  send({
    name: 'fe_offer_click',
    tags: info.syteEventSource,
    page: 'productView',
    ...visitor,
    body: { sku: productId, position: info.position + 1 },
  });

interface BegunCheckout extends Visitor {
  value: number;
  currency: string;
  lines: readonly BasketLine[];
}

export const syteCheckoutStart = ({ value, currency, lines, ...visitor }: BegunCheckout): void =>
  send({
    name: 'checkout_start',
    tags: 'ecommerce',
    page: KEYS.CHECKOUT_PAYMENT,
    ...visitor,
    body: wrapped({
      value,
      currency,
      products: lines.map((line) => ({
        sku: line.c_variationGroupId,
        quantity: line.quantity,
        price: line.c_listPrice,
      })),
    }),
  });

interface Order extends Visitor {
  orderId: string;
  value: number;
  currency: string;
  items: readonly { id: string; quantity: number; price: number }[];
}

export const syteCheckoutComplete = ({ orderId, value, currency, items, ...visitor }: Order): void =>
  send({
    name: 'checkout_complete',
    tags: 'ecommerce',
    page: KEYS.CHECKOUT_SUCCESS,
    ...visitor,
    body: wrapped({
      id: orderId,
      value,
      currency,
      products: items.map(({ id, quantity, price }) => ({ sku: id, quantity, price })),
    }),
  });

export const syteProductAddedToCart = ({ items, ...visitor }: Visitor & Pick<Order, 'items'>): void =>
  send({
    name: 'products_added_to_cart',
    tags: 'ecommerce',
    page: KEYS.PRODUCT,
    ...visitor,
    body: wrapped({ products: items.map(({ id, quantity, price }) => ({ sku: id, quantity, price })) }),
  });

/** Data of events that can happen on several pages. */
type OnPage = Visitor & { page: string };

export const syteCameraButtonClicked = ({ placement, ...where }: OnPage & { placement: string }): void =>
  send({ name: 'fe_camera_button_click', tags: 'camera', ...where, body: wrapped({ placement }) });

export const syteDiscoveryButtonClicked = ({
  placement,
  imageSrc,
  sku,
  ...where
}: OnPage & { placement: string; imageSrc: string; sku: string }): void =>
  send({
    name: 'fe_discovery_button_click',
    tags: 'discovery_button',
    ...where,
    body: wrapped({ placement, imageSrc, sku }),
  });

interface ShownResults extends OnPage {
  tags: SyteEventInfo['syteEventSource'];
  category: string;
  imageUrl: string;
  sku?: string;
  count: number;
}

export const syteShowingResultsBound = ({ category, imageUrl, sku, count, ...where }: ShownResults): void =>
  send({
    name: 'fe_bb_show_results',
    ...where,
    body: wrapped({ category, image_url: imageUrl, sku, result_counts: count }),
  });

export const sytePageVisit = (where: OnPage): void => send({ name: 'fe_page_view', tags: 'ecommerce', ...where });
