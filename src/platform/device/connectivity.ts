import { getNetworkStateAsync } from 'expo-network';

/** Whether the internet is reachable. An unknown state counts as offline. */
export const isOnline = async (): Promise<boolean> =>
  (await getNetworkStateAsync()).isInternetReachable === true;
