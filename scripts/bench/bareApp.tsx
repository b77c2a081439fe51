import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { configureStore } from '@reduxjs/toolkit';
// biome-ignore lint/style/noRestrictedImports: nothing of ours belongs here
import { FlashList } from '@shopify/flash-list';
import { registerRootComponent } from 'expo';
import { Image } from 'expo-image';
import i18next from 'i18next';
import UserRound from 'lucide-react-native/icons/user-round';
// biome-ignore lint/style/noRestrictedImports: nothing of ours belongs here
import { Text, View } from 'react-native';
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

/** Three rows of text, drawn with the libraries of the lists tab. Our own start is compared to it. */
function BareApp() {
  return (
    <GestureHandlerRootView style={{ flex: 1 }}>
      <Provider store={store}>
        <SafeAreaProvider initialMetrics={initialWindowMetrics}>
          <NavigationContainer>
            <Stack.Navigator>
              <Stack.Screen name="SignedIn" component={TabNavigation} />
            </Stack.Navigator>
          </NavigationContainer>
        </SafeAreaProvider>
      </Provider>
    </GestureHandlerRootView>
  );
}

const store = configureStore({ reducer: () => ({}) });
const Stack = createNativeStackNavigator();
const Tabs = createBottomTabNavigator();

const TabNavigation = () => (
  <Tabs.Navigator>
    <Tabs.Screen name="Lists" component={Rows} />
  </Tabs.Navigator>
);

const Rows = () => (
  <FlashList
    data={['Canal Street 12', 'Lisbon', 'Football']}
    renderItem={({ item }) => <Row name={item} />}
  />
);

function Row({ name }: { name: string }) {
  const opaque = useAnimatedStyle(() => ({ opacity: 1 }));
  return (
    <GestureDetector gesture={Gesture.Pan()}>
      <Animated.View role="button" style={opaque}>
        <Image style={{ width: 48, height: 48 }} />
        <View>
          <Text>{name}</Text>
          <Text>{i18next.t('balance')}</Text>
        </View>
        <UserRound />
      </Animated.View>
    </GestureDetector>
  );
}

i18next.init({
  lng: 'en',
  resources: { en: { translation: { balance: 'My balance' } } },
});
registerRootComponent(BareApp);
