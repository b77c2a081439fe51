import { getNetworkStateAsync } from 'expo-network';

/** Whether the internet can be reached. What the device doesn't know yet counts as no. */
export const isOnline = async (): Promise<boolean> =>
  (await getNetworkStateAsync()).isInternetReachable === true;
