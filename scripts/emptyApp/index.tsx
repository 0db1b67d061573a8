import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer, type ParamListBase } from '@react-navigation/native';
import { createStackNavigator, type StackScreenProps } from '@react-navigation/stack';
import { configureStore, createSlice } from '@reduxjs/toolkit';
import { registerRootComponent } from 'expo';
import { ScrollView, Text, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider, useSelector } from 'react-redux';

// Baseline for the benchmark: an empty app with the libraries that every app of this kind needs.
const greeting = createSlice({ name: 'greeting', initialState: 'Nothing to see', reducers: {} });
const store = configureStore({ reducer: { greeting: greeting.reducer } });

const Stack = createStackNavigator();
const Tabs = createBottomTabNavigator();

function Screen({ navigation }: StackScreenProps<ParamListBase>) {
  const text = useSelector((state: { greeting: string }) => state.greeting);
  return (
    <ScrollView testID="empty-screen">
      <Text onPress={() => navigation.push('Screen')}>{text}</Text>
      <Text onPress={navigation.goBack}>Return</Text>
      <View style={{ height: 100_000 }} />
    </ScrollView>
  );
}

function HomeStack() {
  return (
    <Stack.Navigator>
      <Stack.Screen name="Screen" component={Screen} />
    </Stack.Navigator>
  );
}

function EmptyApp() {
  return (
    <SafeAreaProvider>
      <Provider store={store}>
        <GestureHandlerRootView style={{ flex: 1 }}>
          <BottomSheetModalProvider>
            <NavigationContainer>
              <Tabs.Navigator screenOptions={{ headerShown: false }}>
                <Tabs.Screen name="Home" component={HomeStack} />
              </Tabs.Navigator>
            </NavigationContainer>
          </BottomSheetModalProvider>
        </GestureHandlerRootView>
      </Provider>
    </SafeAreaProvider>
  );
}

registerRootComponent(EmptyApp);
