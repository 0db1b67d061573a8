import { createHash } from 'node:crypto';

const words = (text: string) => text.trim().split(/\s+/);

/** Fields that the real services omit, or send as null or an empty string, when there is no value. */
const OPTIONAL: Partial<Record<string, readonly string[]>> = {
  // GraphQL returns null for every field that an editor has left empty.
  content: words(`
    name text url title preTitle description ctaLinkText gradient underline underlineCta link cta ctas items
    size height backgroundColor backgroundMedia brightcoveId isGuestCarousel shadowEffect
    textAlignHorizontal textAlignVertical textColor textSize categoryId categoryName productId screenId
    product brand price additionalProperties value values variationAttrOrderableColorCount imageGroups images
    matchLevel validationStatus alternateAddresses address1 address2 city roles
  `),
  shop: words(`
    name product_name brand long_description price_max primary_category_id image alt title label
    product_promotions promotional_price callout_msg inventory categories recommendations refinements hit_count
    c_listprice c_listPrice c_promotionalPrice c_promotionCalloutMsg c_activePromotionId c_percentOff c_showPercentOff
    c_masterProductID c_sizeChartID c_videoId c_arrivalDate c_colorInv
    c_isAlmostGone c_isBestseller c_isFinalSale c_isNew c_isOnlineExclusive c_isSale c_heart_count c_heart_count_display
    c_departmentName c_className c_subClassName c_refinementColor c_refinement_color c_variationGroupId
    price_adjustments item_text price_after_item_discount price_after_order_discount base_price
    shipping_items shipping_total tax_total product_sub_total c_totaldiscounts c_merchandizeTotalGrossPrice
    c_eligibleLoyaltyValueForPoints c_loyaltyV2PointsEarned gift gift_message c_sameDayThresholdTime
    description c_estimatedArrivalTime c_contentAssetId address2 phone
    c_adyenPaymentMethods paymentMethods storedPaymentMethods
    payment_card card_type number_last_digits masked_number expiration_month expiration_year holder
    c_OMNIStatus c_OMNIStatuses c_OMNIRefundDetail c_storeDetail banner c_trackingLinks trackingNumber
    c_OMNIOrderSubTotal c_OMNIOrderTotal c_OMNIOrderTaxTotal c_fromStoreName c_Adyen_paymentMethod shipping_discount
    qualifying nonQualifying level points balance enrollmentDate eligibleRewards text desc discountType modalTitle
    modalSubtitle mainTextLine1 mainTextLine2 finePrintLine1 finePrintLine2 nonTransactionalActivities
    transactionJournal listOfTransactionJournals rewardPoints date formattedShortDate
    c_customerProductListItemsMap c_shipToStore c_pickUpInStore
  `),
  identity: words(`
    FirstName LastName Birthdate Gender__c MailingPostalCode MobilePhone contactPreferences programMember userRecord
    LanguageLocaleKey Country data SmsSubscriptionNumbers enrollmentChannel termsAndConditionAccepted Events
  `),
  gateway: words(`
    hits c_mobileAppText c_rank banner mall mallName chainName address1 address2 city state country postalCode phone
    phoneNumber hours storeHours open close distance geolocation
    averageRating averageFit minReviewCount graphPercentage title reviewText userNickname locale photos verified height
    weight sizeOrdered HowDoesItFit qualityScale ValueLabel Value normalUrl photoUrl reviews
    Label RequiredLabel MinLength MaxLength minValue maxValue Message Hidden OptionDisplay
    predictions long_name short_name address_components
  `),
  'visual-search': words(`
    price originalPrice floatPrice imageUrl original_data Size Size_fr Color_en Color_fr Brand Title_en Title_fr Badge_en
    Badge_fr Number_Of_Colors
  `),
  cms: words('hero_image gallery_images title'),
  web: words('categoryName storyIconUrl'),
};

/** One in RATE optional fields is emptied. */
const RATE = 4;

/**
 * Returns a missing value in one of the forms that services use: undefined, null or empty. Strings of digits become
 * numbers instead, because some responses contain numbers in place of strings.
 */
const emptied = (field: unknown, drawn: number): unknown => {
  if (typeof field === 'string' && /^\d+$/.test(field)) return Number(field);
  const nothing = typeof field === 'string' ? '' : Array.isArray(field) ? [] : null;
  return [undefined, null, nothing][drawn % 3];
};

/**
 * Parts of a request's URL that differ for each customer: e-mail addresses, and the ids of people, baskets, orders and
 * lists.
 */
const OWN = /(shopper|guest|CUST|CONT)[\da-f]+|[\da-f-]{26,}|(?<=orders\/)\w+|[^/=]+(@|%40)[^/?&]+/g;

/** Fields that are never emptied: maps a part of the request's address to field names, separated by spaces. */
export type WholeFields = Readonly<Record<string, string>>;

/**
 * Copies a response and empties some of its optional fields. The same seed empties the same fields for every customer.
 */
export function withGaps(answer: unknown, address: string, seed: number, whole: WholeFields = {}): unknown {
  const kept = Object.entries(whole).flatMap(([part, fields]) => (address.includes(part) ? words(fields) : []));
  const optional = OPTIONAL[address.split(/[/?]+/)[1] ?? '']?.filter((name) => !kept.includes(name));
  if (!optional) return answer;
  const asked = address.replace(OWN, '');
  const draw = (place: string) => createHash('md5').update(`${seed} ${asked} ${place}`).digest().readUInt16LE();

  const copy = (value: unknown, place: string): unknown => {
    // Some fields hold JSON as text.
    if (typeof value === 'string' && /^\[?\{"/.test(value)) return JSON.stringify(copy(JSON.parse(value), place));
    if (Array.isArray(value)) return value.map((entry, position) => copy(entry, `${place}/${position}`));
    if (typeof value !== 'object' || value === null) return value;
    return Object.fromEntries(
      Object.entries(value).map(([name, field]) => {
        const drawn = draw(`${place}/${name}`);
        const isKept = !optional.includes(name) || drawn % RATE;
        return [name, isKept ? copy(field, `${place}/${name}`) : emptied(field, drawn / RATE)];
      }),
    );
  };
  return copy(JSON.parse(JSON.stringify(answer)), '');
}
