// Metro runs a module at its first use (inline requires). These have to run at launch.
import '@/platform/input/doubleClick';
import '@/platform/input/keys';
import '@/platform/input/pictureDrag';
import '@/platform/input/scrolling';
import '@/platform/input/softKeyboard';
import '@/platform/input/textInputs';
import '@/platform/input/useBackButton';
import '@/platform/lifecycle/splash';
import '@/platform/views/animatedEvents';
import '@/platform/views/keyframes';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Provider } from 'react-redux';
import { makeStore } from '@/state/store';
import { start } from './start';
import { ZelvantoApp } from './ZelvantoApp';

const store = makeStore();
const started = start(store);

export function ReduxApp() {
  return (
    <GestureHandlerRootView style={styles.fill}>
      <Provider store={store}>
        <StartedApp />
      </Provider>
    </GestureHandlerRootView>
  );
}

function StartedApp() {
  const [isStarted, setIsStarted] = useState(false);
  useEffect(() => {
    started.then(() => setIsStarted(true));
  }, []);
  return isStarted && <ZelvantoApp />;
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
