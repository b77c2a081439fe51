import { startActivityAsync } from 'expo-intent-launcher';
import { Linking, Platform } from 'react-native';
import { localPage } from './localPage';
import type { OpenInbox } from './mailApp.web';

export const openInbox: OpenInbox = async () => {
  const page = localPage('/inbox');
  if (page || Platform.OS === 'ios') {
    await Linking.openURL(page ?? 'message://');
  } else {
    await startActivityAsync('android.intent.action.MAIN', {
      category: 'android.intent.category.APP_EMAIL',
    });
  }
};
