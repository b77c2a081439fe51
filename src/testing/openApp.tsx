import { configure, render, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { ZelvantoApp } from '@/shell/root/ZelvantoApp';
import { navigationRef } from '@/shell/routing/navigationRef';
import { startApp } from './startApp';

// Screens load when they are first opened, which takes a busy machine a while.
configure({ asyncUtilTimeout: 10_000 });

/** Starts the local server and the whole app, and waits for its first screen. */
export async function openApp(options?: Parameters<typeof startApp>[0]) {
  const app = await startApp(options);
  // The app goes on by itself between the steps of a test.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  render(
    <Provider store={app.store}>
      <ZelvantoApp />
    </Provider>,
  );
  await waitFor(() => expect(navigationRef.isReady()).toBe(true));
  return app;
}
