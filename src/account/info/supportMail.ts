import { Platform } from 'react-native';
import { supportEmail } from '@/api/configuration';
import { deviceInfo } from '@/platform/device/deviceInfo';

/** The "mailto:" URL of a mail to support that starts with the details of this device. */
export function supportMailUrl() {
  const { systemVersion, appVersion, buildNumber, model } = deviceInfo;
  const body = [
    `Platform: ${Platform.OS} (${Platform.OS === 'android' ? Platform.Version : systemVersion})`,
    `Version: ${appVersion}`,
    `Build: ${buildNumber}`,
    `Model: ${model}`,
  ].join('\n');
  return `mailto:${supportEmail}?subject=&body=${encodeURIComponent(body)}`;
}
