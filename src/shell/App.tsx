import '@/platform/spaceKey';
import { Suspense, use } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Provider } from 'react-redux';
import { makeStore } from '@/state/store';
import { start } from './start';
import { ZelvantoApp } from './ZelvantoApp';

const store = makeStore();
const started = start(store);

export function App() {
  return (
    <GestureHandlerRootView style={styles.fill}>
      <Provider store={store}>
        <Suspense>
          <StartedApp />
        </Suspense>
      </Provider>
    </GestureHandlerRootView>
  );
}

function StartedApp() {
  use(started);
  return <ZelvantoApp />;
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
