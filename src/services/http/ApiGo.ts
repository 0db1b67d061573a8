import axios, { type AxiosAdapter, getAdapter } from 'axios';

import { getBuildSetting } from '@/config/buildSettings';

import { createMeasuredClient } from './HttpService';

const MOCKED_FLAGS_OFF =
  'FF_KLARNA FF_PAYPAL FF_PICK_UP_IN_STORE FF_PRODUCT_BADGES FF_PRODUCT_SHARE FF_LOYALTY_POPUP'.split(' ');

const MOCKED_FLAGS_ON = `
  FF_EMAIL_WISHLIST FF_APPLE_PAY FF_WISHLIST_SHARE FF_SYTE_KESTRINE_CA FF_SYTE_TOVRIN_CA
  FF_SYTE_KESTRINE_US FF_SYTE_TOVRIN_US FF_SYTE_POPUP_KESTRINE_CA FF_SYTE_POPUP_TOVRIN_CA
  FF_SYTE_POPUP_KESTRINE_US FF_SYTE_POPUP_TOVRIN_US FF_VIDEOS_PDP FF_CHATBOT
  FF_BAZAARVOICE_REVIEWS_TOVRIN_CA FF_BAZAARVOICE_REVIEWS_KESTRINE_CA
  FF_BAZAARVOICE_REVIEWS_TOVRIN_US FF_BAZAARVOICE_REVIEWS_KESTRINE_US FF_NEW_PDP
  FF_NOTIFY_ME_TOVRIN_CA FF_NOTIFY_ME_KESTRINE_CA FF_NOTIFY_ME_TOVRIN_US FF_NOTIFY_ME_KESTRINE_US
  FF_NOTIFY_ME_TOAST_TOVRIN_CA FF_NOTIFY_ME_TOAST_KESTRINE_CA FF_NOTIFY_ME_TOAST_TOVRIN_US
  FF_NOTIFY_ME_TOAST_KESTRINE_US FF_APP_REVIEWS FF_CODEPUSH FF_ONE_CLICK_CHECKOUT_CA
  FF_ONE_CLICK_CHECKOUT_US FF_GENDER FF_HEART_COUNT FF_HEART_COUNT_SORT FF_SMS_SIGNUP
  FF_SMS_CHECKOUT FF_AB_TEST_HOMEPAGE_CAROUSEL FF_GOOGLE_LOGIN FF_GOOGLE_LOGIN_ANDROID
`
  .trim()
  .split(/\s+/);

const mockedFlags = {
  ...Object.fromEntries(MOCKED_FLAGS_OFF.map((name) => [name, 'false'])),
  ...Object.fromEntries(MOCKED_FLAGS_ON.map((name) => [name, 'true'])),
};

/** Returns a mocked flag list. Sends all other requests to the network. */
const mockedNetwork: AxiosAdapter = async (config) => {
  if (config.method === 'get' && config.url?.replace(/^\//, '') === 'featureflags') {
    return { data: mockedFlags, status: 200, statusText: 'OK', headers: {}, config };
  }
  return getAdapter(axios.defaults.adapter)(config);
};

const isMocked = getBuildSetting('APIGO_MOCKED') === 'true';
if (isMocked) {
  console.log('********************************\n* The gateway answers with mocks *\n********************************');
}

/** HTTP client of the integration gateway: flags, stores, stock, reviews, payment sessions and more. */
export const ApiGo = createMeasuredClient({
  baseURL: getBuildSetting('APIGO'),
  ...(isMocked && { adapter: mockedNetwork }),
});
