import { addNetworkStateListener, getNetworkStateAsync } from 'expo-network';

/** Whether the internet is reachable. An unknown state counts as offline. */
export const isOnline = async (): Promise<boolean> =>
  (await getNetworkStateAsync()).isInternetReachable === true;

/** Calls the listener when the internet becomes reachable. Phones also report an unchanged state. */
export function onReconnect(listener: () => void) {
  let wasOnline = false;
  const subscription = addNetworkStateListener(({ isInternetReachable = false }) => {
    if (isInternetReachable && !wasOnline) listener();
    wasOnline = isInternetReachable;
  });
  return () => subscription.remove();
}
