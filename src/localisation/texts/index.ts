/*
 * Gathers the text modules of the app into one object and derives the types of the valid keys from
 * it. Each property is a getter that returns the imported constant, so looking up a text first
 * runs the getter of its group and then walks down that group's rows. The import of `RowPath` is
 * for types only and leaves nothing to load at run time. A new module needs both an import and a
 * getter here before its rows become part of the key types.
 */
import type { RowPath } from '../rows';
import { authentication } from './authentication';
import { cart } from './cart';
import { cartStack } from './cartStack';
import { chatbot } from './chatbot';
import { checkout } from './checkout';
import { confirmEmailMessage } from './confirmEmailMessage';
import { creditCardScanner } from './creditCardScanner';
import { draftModal } from './draftModal';
import { electronicMessage } from './electronicMessage';
import { emptyBody } from './emptyBody';
import { feedback } from './feedback';
import { forceAppUpdate } from './forceAppUpdate';
import { forms } from './forms';
import { generalErrors } from './generalErrors';
import { giftCard } from './giftCard';
import { globalTexts } from './global';
import { inStorePopup } from './inStorePopup';
import { landing } from './landing';
import { maintenanceScreen } from './maintenanceScreen';
import { migratedEmailMessage } from './migratedEmailMessage';
import { onboarding } from './onboarding';
import { paySafeError } from './paySafeError';
import { PDP } from './PDP';
import { phone } from './phone';
import { PLP } from './PLP';
import { product } from './product';
import { profile } from './profile';
import { search } from './search';
import { shopHome } from './shopHome';
import { sizeChart } from './sizeChart';
import { SmsConsent } from './SmsConsent';
import { storeLocator } from './storeLocator';
import { swipeToDelete } from './swipeToDelete';
import { syte } from './syte';
import { tabs } from './tabs';
import { tagScanner } from './tagScanner';
import { termsAndConditions } from './termsAndConditions';
import { textsOptIn } from './textsOptIn';
import { toasts } from './toasts';
import { topNotificationMessage } from './topNotificationMessage';
import { wishlist } from './wishlist';

// A module is loaded when its import is first used. With getters, a screen loads only the texts that it shows.
export const texts = {
  // These must stay getters: a plain property would read its import while `texts` is being
  // created. Spreading the object or calling `Object.values` on it runs all the getters and so
  // gives up the benefit too. Without setters, an assignment to a group throws in module code.
  get toasts() {
    return toasts;
  },
  // The one group whose property name differs from its constant; keys use `global`, imports use
  // `globalTexts`.
  get global() {
    return globalTexts;
  },
  get tabs() {
    return tabs;
  },
  get landing() {
    return landing;
  },
  get onboarding() {
    return onboarding;
  },
  get shopHome() {
    return shopHome;
  },
  get giftCard() {
    return giftCard;
  },
  // Reading this group also needs `phone`, because `forms` copies two of its rows while its own
  // tree is built.
  get forms() {
    return forms;
  },
  get cart() {
    return cart;
  },
  get checkout() {
    return checkout;
  },
  get profile() {
    return profile;
  },
  get product() {
    return product;
  },
  get search() {
    return search;
  },
  get storeLocator() {
    return storeLocator;
  },
  get tagScanner() {
    return tagScanner;
  },
  get forceAppUpdate() {
    return forceAppUpdate;
  },
  get maintenanceScreen() {
    return maintenanceScreen;
  },
  get feedback() {
    return feedback;
  },
  get paySafeError() {
    return paySafeError;
  },
  get syte() {
    return syte;
  },
  get chatbot() {
    return chatbot;
  },
  get topNotificationMessage() {
    return topNotificationMessage;
  },
  get PLP() {
    return PLP;
  },
  get PDP() {
    return PDP;
  },
  get wishlist() {
    return wishlist;
  },
  get swipeToDelete() {
    return swipeToDelete;
  },
  get emptyBody() {
    return emptyBody;
  },
  get SmsConsent() {
    return SmsConsent;
  },
  get termsAndConditions() {
    return termsAndConditions;
  },
  get electronicMessage() {
    return electronicMessage;
  },
  get creditCardScanner() {
    return creditCardScanner;
  },
  get draftModal() {
    return draftModal;
  },
  get confirmEmailMessage() {
    return confirmEmailMessage;
  },
  get migratedEmailMessage() {
    return migratedEmailMessage;
  },
  get inStorePopup() {
    return inStorePopup;
  },
  get authentication() {
    return authentication;
  },
  get textsOptIn() {
    return textsOptIn;
  },
  // Changes to `requiredText` or `format` in this group also reach `forms.phone`, except for the
  // `frTovrin` wording, which is set there.
  get phone() {
    return phone;
  },
  get cartStack() {
    return cartStack;
  },
  get sizeChart() {
    return sizeChart;
  },
  get generalErrors() {
    return generalErrors;
  },
};

/**
 * Computed from `texts` itself, so renaming a row also changes the accepted keys and the compiler
 * can point out uses of the old one.
 */
export type TextKey = RowPath<typeof texts>;
/**
 * For rows that hold an array of options per language instead of a single string, such as
 * `forms.amount.options`.
 */
export type ListKey = RowPath<typeof texts, 'list'>;
