import { createNavigationContainerRef, NavigationContainer, type ParamListBase } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, render } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { analyticsClearAllCustomDimensions, analyticsSetCustomDimensions } from '@/analytics/dimensions';
import { analyticsFormStepsEvent, getAnalyticsScreenPath } from '@/analytics/screenViews';
import { useScreenViewAnalytics } from '@/core/shared/useScreenViewAnalytics';
import { QAV } from '@/runtime/QAV';
import { store } from '@/store';
import { updateCategoryId } from '@/store/shop/subCategories';

import { inBuild } from '../../../scripts/inBuild';

const mockNames: unknown[] = [];
const mockPaths: unknown[] = [];
jest.mock('@/platform/records', () => ({
  sendRecord: (_kind: string, fields: { name: string; params?: { screen_name?: string; page_title?: string } }) => {
    mockNames.push(fields.params?.screen_name ?? fields.name);
    mockPaths.push(fields.params?.page_title);
  },
}));
beforeEach(() => {
  mockNames.length = 0;
  mockPaths.length = 0;
});

const routes = ['HomeScreen', 'CategoryScreen', 'ProductPage'].map((name) => ({ name }));
const categories = {
  currentTab: 'home' as const,
  home: { categoryName: 'Dresses' },
  shop: { categoryName: '' },
  loyalty: { categoryName: '' },
};

test('the page path contains the category of the current tab and the name of the product', () => {
  const here = 'HomeScreen | CategoryScreen';
  expect(getAnalyticsScreenPath(routes, categories, 'Wrap dress', 'Women')).toBe(
    `${here}: Dresses | ProductPage: Wrap dress | kestrine-CA`,
  );
  expect(getAnalyticsScreenPath(routes, { ...categories, currentTab: 'shop' }, '', 'Women')).toBe(
    `${here}: Women | ProductPage:  | kestrine-CA`,
  );
  const american = inBuild(
    { brand: 'tovrin', country: 'us' },
    () => require('@/analytics/screenViews') as typeof import('@/analytics/screenViews'),
  );
  expect(american.getAnalyticsScreenPath([], categories)).toBe('tovrin-US');
});

test('reports a screen when it opens and whenever its path changes', async () => {
  const navigation = createNavigationContainerRef<ParamListBase>();
  const { Navigator, Screen } = createStackNavigator<ParamListBase>();
  const Visited = ({ route }: { route: { name: string } }) => {
    useScreenViewAnalytics(route.name);
    return null;
  };
  render(
    <Provider store={store}>
      <NavigationContainer ref={navigation}>
        <Navigator>
          <Screen name="HomeScreen" component={Visited} />
          <Screen name="CategoryScreen" component={Visited} />
        </Navigator>
      </NavigationContainer>
    </Provider>,
  );
  const nameCategory = (categoryName: string) =>
    store.dispatch(updateCategoryId({ categoryId: categoryName, categoryName, tab: 'home' }));

  await act(async () => navigation.navigate('CategoryScreen'));
  await act(async () => void nameCategory('Dresses'));
  // If the category changes just before the screen closes, the screen isn't reported again.
  await act(async () => {
    nameCategory('Coats');
    navigation.goBack();
  });
  expect(mockPaths).toEqual([
    'HomeScreen | kestrine-CA',
    'HomeScreen | CategoryScreen:  | kestrine-CA',
    'HomeScreen | CategoryScreen: Dresses | kestrine-CA',
    'HomeScreen | kestrine-CA',
  ]);
});

test('reports form steps as screen views, and a completed form to the advertising service as well', () => {
  const form = 'ParvelaOnboardingProfileScreen Form';
  analyticsFormStepsEvent(form, 'Name');
  analyticsFormStepsEvent(form, '');
  analyticsFormStepsEvent(form, 'COMPLETE');
  expect(mockNames).toEqual([`${form} Name`, `${form} COMPLETE`, 'fb_mobile_complete_registration']);
  expect(QAV.CUSTOM_DIMENSIONS.FORM_STEP).toEqual({ CURRENT: `${form} COMPLETE`, PREVIOUS: `${form} Name` });
});

test('a sign-out clears the analytics data about the customer and keeps the device id', () => {
  analyticsSetCustomDimensions({ userId: 'u1', signedIn: 'false', deviceId: 'd1' });
  analyticsClearAllCustomDimensions();
  expect(QAV.CUSTOM_DIMENSIONS.GLOBAL).toEqual({ userId: null, isVip: null, signedIn: 'false', deviceId: 'd1' });
  expect(QAV.CUSTOM_DIMENSIONS.FORM_STEP).toEqual({ CURRENT: null, PREVIOUS: null });
});
