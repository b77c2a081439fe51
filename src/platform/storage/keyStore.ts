import * as SecureStore from 'expo-secure-store';
import { buildConfiguration } from '../device/buildConfiguration';
import type { KeyStore } from './keyStore.web';

const options = (service: string): SecureStore.SecureStoreOptions => ({
  keychainService: service,
  accessGroup: buildConfiguration.APP_GROUP_ID,
  keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY,
});

export const keyStore: KeyStore = {
  getItem: (service, key) => SecureStore.getItemAsync(key, options(service)),
  setItem: (service, key, value) => SecureStore.setItemAsync(key, value, options(service)),
  removeItem: (service, key) => SecureStore.deleteItemAsync(key, options(service)),
};
