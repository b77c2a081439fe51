import { startActivityAsync } from 'expo-intent-launcher';
import { Linking, Platform } from 'react-native';
import { deviceInfo } from '../device/deviceInfo';
import type { SystemSettings } from './systemSettings.web';

/** iOS has one page for all of an app's settings. So do Androids that lack the specific one. */
const openPage = (...intent: Parameters<typeof startActivityAsync>) =>
  Platform.OS === 'android'
    ? startActivityAsync(...intent).catch(() => Linking.openSettings())
    : Linking.openSettings();

export const systemSettings: SystemSettings = {
  language: {
    // Android 13 introduced a language per app.
    exists: () => Platform.OS !== 'android' || Platform.Version >= 33,
    open: () =>
      openPage('android.settings.APP_LOCALE_SETTINGS', { data: `package:${deviceInfo.bundleId}` }),
  },
  notifications: {
    exists: () => true,
    open: () =>
      openPage('android.settings.APP_NOTIFICATION_SETTINGS', {
        extra: { 'android.provider.extra.APP_PACKAGE': deviceInfo.bundleId },
      }),
  },
};
