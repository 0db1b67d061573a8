import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer, type ParamListBase } from '@react-navigation/native';
import { act, render } from '@testing-library/react-native';

import { NavigationService } from './NavigationService';
import { createAppStack } from './stacks/createAppStack';

const Empty = () => null;
const Home = createAppStack({ ShopScreen: 'HomeScreen' });
const Shop = createAppStack();
const Profile = createAppStack();
const App = createAppStack();
const Root = createAppStack();
const Login = createAppStack();
const Tab = createBottomTabNavigator<ParamListBase>();

const HomeStack = () => (
  <Home.Navigator>
    <Home.Screen name="HomeScreen" component={Empty} />
    <Home.Screen name="CategoryScreen" component={Empty} initialParams={{ tab: 'home' }} />
    <Home.Screen name="ProductPage" component={Empty} />
  </Home.Navigator>
);
const ShopStack = () => (
  <Shop.Navigator>
    <Shop.Screen name="ShopCategoriesScreen" component={Empty} />
    <Shop.Screen name="CategoryScreen" component={Empty} initialParams={{ tab: 'shop' }} />
    <Shop.Screen name="ProductPage" component={Empty} />
  </Shop.Navigator>
);
const ProfileStack = () => (
  <Profile.Navigator>
    <Profile.Screen name="ProfileScreen" component={Empty} />
  </Profile.Navigator>
);
const Tabs = () => (
  <Tab.Navigator>
    <Tab.Screen name="HomeStack" component={HomeStack} />
    <Tab.Screen name="ShopStack" component={ShopStack} />
    <Tab.Screen name="ProfileStack" component={ProfileStack} />
  </Tab.Navigator>
);
const AppStack = () => (
  <App.Navigator>
    <App.Screen name="MainTabNavigator" component={Tabs} />
    <App.Screen name="ProductPage" component={Empty} />
  </App.Navigator>
);
const LoginStack = () => (
  <Login.Navigator>
    <Login.Screen name="AuthScreen" component={Empty} />
  </Login.Navigator>
);

it('probe', async () => {
  await render(
    <NavigationContainer
      navigationInChildEnabled
      ref={(r) => {
        NavigationService.navigationRef.current = r;
      }}
      onReady={() => {
        NavigationService.isReadyRef.current = true;
      }}>
      <Root.Navigator>
        <Root.Screen name="StackNavigation" component={AppStack} />
        <Root.Screen name="LoginStack" component={LoginStack} />
      </Root.Navigator>
    </NavigationContainer>,
  );
  const go = async (name: string, params?: Record<string, unknown>) => {
    await act(async () => NavigationService.navigate(name, params));
    return NavigationService.getCurrentRoute();
  };
  const show = () =>
    JSON.stringify(NavigationService.navigationRef.current?.getRootState(), (k, v) =>
      ['key', 'routeNames', 'history', 'preloadedRoutes', 'stale', 'type'].includes(k) ? undefined : v,
    );
  console.log((await go('ProfileStack'))?.name);
  await act(async () => NavigationService.push('ProductPage', { id: '1' }));
  console.log(show());
  console.log((await go('LoginStack', { screen: 'AuthScreen' }))?.name);
  console.log((await go('MainTabNavigator'))?.name, show());
  console.log(JSON.stringify(await go('CategoryScreen')));
  console.log(JSON.stringify(await go('ShopStack')), JSON.stringify(await go('ProfileStack')), JSON.stringify(await go('CategoryScreen')));
  console.log(JSON.stringify(await go('ProfileStack')), JSON.stringify(await go('ShopScreen')));
  console.log(JSON.stringify(await go('ProfileStack')), JSON.stringify(await go('HomeStack', {screen:'ShopScreen'})));
  console.log(JSON.stringify(await go('MainTabNavigator', {screen:'ProfileStack'})), JSON.stringify(await go('MainTabNavigator', { screen: 'HomeStack', params: {screen: 'CategoryScreen', params: {a:1}}})), show());
});
