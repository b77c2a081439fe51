import { Linking } from 'react-native';
import { buildConfiguration } from '../device/buildConfiguration';

// Anything else, such as "javascript:", could do more than show something.
const HARMLESS = new RegExp(`^(https?|mailto|tel|${buildConfiguration.APP_SCHEME}):`, 'i');

/** Fails when nothing on the device takes the address. */
export async function openUrl(url: string): Promise<void> {
  if (!HARMLESS.test(url)) throw new Error('The app does not open this kind of address.');
  await Linking.openURL(url);
}
