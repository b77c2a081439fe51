import { Linking } from 'react-native';
import { buildConfiguration } from '../device/buildConfiguration';

// Allowed URL schemes. Others, such as "javascript:", could run code or trigger actions.
const HARMLESS = new RegExp(`^(https?|mailto|tel|${buildConfiguration.APP_SCHEME}):`, 'i');

/** Rejects when the scheme is not allowed or no app on the device handles the URL. */
export async function openUrl(url: string): Promise<void> {
  if (!HARMLESS.test(url)) throw new Error('The app does not open this kind of address.');
  await Linking.openURL(url);
}
