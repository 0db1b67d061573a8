import type { RowPath } from '../rows';
import { phone } from '../texts/phone';
import { cart } from './cart';
import { chatbot } from './chatbot';
import { checkout } from './checkout';
import { emptyBody } from './emptyBody';
import { forms } from './forms';
import { homeCMS } from './homeCMS';
import { PDP } from './PDP';
import { PLP } from './PLP';
import { profile } from './profile';
import { termsAndConditions } from './termsAndConditions';
import { wishlist } from './wishlist';

// Some keys also exist in `texts/` with a different text, so never merge the two trees.
export const countryTexts = {
  get PLP() {
    return PLP;
  },
  get homeCMS() {
    return homeCMS;
  },
  get chatbot() {
    return chatbot;
  },
  get cart() {
    return cart;
  },
  get checkout() {
    return checkout;
  },
  get forms() {
    return forms;
  },
  get phone() {
    return phone;
  },
  get profile() {
    return profile;
  },
  get wishlist() {
    return wishlist;
  },
  get emptyBody() {
    return emptyBody;
  },
  get PDP() {
    return PDP;
  },
  get termsAndConditions() {
    return termsAndConditions;
  },
};

export type CountryTextKey = RowPath<typeof countryTexts>;
export type CountryListKey = RowPath<typeof countryTexts, 'list'>;
