import { QAV } from '@/runtime/QAV';

import { inBuild } from '../../scripts/inBuild';
import { analyticsClearAllCustomDimensions, analyticsSetCustomDimensions } from './dimensions';
import { analyticsFormStepsEvent, getAnalyticsScreenPath } from './screenViews';

const mockNames: unknown[] = [];
jest.mock('@/platform/records', () => ({
  sendRecord: (_kind: string, fields: { name: string; params?: { screen_name?: string } }) =>
    void mockNames.push(fields.params?.screen_name ?? fields.name),
}));

const routes = ['HomeScreen', 'CategoryScreen', 'ProductPage'].map((name) => ({ name }));
const categories = { currentTab: 'home' as const, home: { categoryName: 'Dresses' }, shop: { categoryName: '' } };

test('the page path names the category of the current tab and the product', () => {
  const here = 'HomeScreen | CategoryScreen';
  expect(getAnalyticsScreenPath(routes, categories, 'Wrap dress', 'Women')).toBe(
    `${here}: Dresses | ProductPage: Wrap dress | kestrine-CA`,
  );
  expect(getAnalyticsScreenPath(routes, { ...categories, currentTab: 'shop' }, '', 'Women')).toBe(
    `${here}: Women | ProductPage:  | kestrine-CA`,
  );
  const american = inBuild(
    { brand: 'tovrin', country: 'us' },
    () => require('./screenViews') as typeof import('./screenViews'),
  );
  expect(american.getAnalyticsScreenPath([], categories)).toBe('tovrin-US');
});

test('form steps are screen views; a completed form also counts for the ads', () => {
  const form = 'ParvelaOnboardingProfileScreen Form';
  analyticsFormStepsEvent(form, 'Name');
  analyticsFormStepsEvent(form, '');
  analyticsFormStepsEvent(form, 'COMPLETE');
  expect(mockNames).toEqual([`${form} Name`, `${form} COMPLETE`, 'fb_mobile_complete_registration']);
  expect(QAV.CUSTOM_DIMENSIONS.FORM_STEP).toEqual({ CURRENT: `${form} COMPLETE`, PREVIOUS: `${form} Name` });
});

test('a sign-out forgets the customer and keeps the device', () => {
  analyticsSetCustomDimensions({ userId: 'u1', signedIn: 'false', deviceId: 'd1' });
  analyticsClearAllCustomDimensions();
  expect(QAV.CUSTOM_DIMENSIONS.GLOBAL).toEqual({ userId: null, isVip: null, signedIn: 'false', deviceId: 'd1' });
  expect(QAV.CUSTOM_DIMENSIONS.FORM_STEP).toEqual({ CURRENT: null, PREVIOUS: null });
});
