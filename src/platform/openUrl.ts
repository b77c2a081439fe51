import { Linking } from 'react-native';
import type { CanOpenUrl, OpenUrl } from './openUrl.web';

export const canOpenUrl: CanOpenUrl = (url) => Linking.canOpenURL(url);

export const openUrl: OpenUrl = (url) => Linking.openURL(url);
