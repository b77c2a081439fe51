import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer, useNavigation } from '@react-navigation/native';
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

/**
 * Rows of text, drawn with the libraries of the lists tab. A press on one opens a screen with as many more
 * as `LISTS` says. Our own start, presses and scrolling are compared to it.
 */
function BareApp() {
  return (
    <GestureHandlerRootView style={{ flex: 1 }}>
      <Provider store={store}>
        <SafeAreaProvider initialMetrics={initialWindowMetrics}>
          <NavigationContainer>
            <Stack.Navigator>
              <Stack.Screen name="SignedIn" component={TabNavigation} />
              <Stack.Screen name="List" component={Items} />
            </Stack.Navigator>
          </NavigationContainer>
        </SafeAreaProvider>
      </Provider>
    </GestureHandlerRootView>
  );
}

const LISTS = { 'Canal Street 12': 5000, Lisbon: 15, Football: 0 };

const store = configureStore({ reducer: () => ({}) });
const Stack = createNativeStackNavigator();
const Tabs = createBottomTabNavigator();

const TabNavigation = () => (
  <Tabs.Navigator>
    <Tabs.Screen name="Lists" component={Rows} />
  </Tabs.Navigator>
);

function Rows() {
  const { navigate } = useNavigation<{ navigate: (screen: 'List', count: number) => void }>();
  return (
    <FlashList
      data={Object.entries(LISTS)}
      renderItem={({ item: [name, count] }) => (
        <Row name={name} onPress={() => navigate('List', count)} />
      )}
    />
  );
}

const Items = ({ route }: { route: { params?: unknown } }) => (
  <FlashList
    data={Array.from({ length: Number(route.params) }, (_, index) => `Paid by ${index}`)}
    renderItem={({ item }) => <Row name={item} />}
  />
);

function Row({ name, onPress }: { name: string; onPress?: () => void }) {
  const opaque = useAnimatedStyle(() => ({ opacity: 1 }));
  return (
    <GestureDetector gesture={Gesture.Pan()}>
      <Animated.View role="button" style={opaque}>
        <Image style={{ width: 48, height: 48 }} />
        <View>
          <Text onPress={onPress}>{name}</Text>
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
