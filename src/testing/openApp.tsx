import { configure, render, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';
// Compiling all screens on a cold cache would otherwise use up the first test's timeouts.
import '@/shell/navigation/screenBundle';
import { ZelvantoApp } from '@/shell/root/ZelvantoApp';
import { navigationRef } from '@/shell/routing/navigationRef';
import { startApp } from './startApp';

// The whole app renders slowly on a busy machine.
configure({ asyncUtilTimeout: 10_000 });

/** Starts the local server and the whole app, and waits for its first screen. */
export async function openApp(options?: Parameters<typeof startApp>[0]) {
  const app = await startApp(options);
  // Turns off act() warnings: the app updates asynchronously between the steps of a test.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  render(
    <Provider store={app.store}>
      <ZelvantoApp />
    </Provider>,
  );
  await waitFor(() => expect(navigationRef.isReady()).toBe(true));
  return app;
}
