import { requestReview } from 'expo-store-review';
import { Platform } from 'react-native';
import { buildConfiguration } from '../device/buildConfiguration';
import { openUrl } from '../links/openUrl';

const PLAY_STORE_QUERY = 'reviewId=0&pli=1&utm_source=ask_for_rating&utm_medium=mobile';

/** Requests the native rating dialog, which iOS may skip. Returns false on other platforms. */
export async function askForReview() {
  if (Platform.OS !== 'ios') return false;
  await requestReview();
  return true;
}

/** Opens the app's store page, where the user can rate it. */
export const openStorePage = () =>
  openUrl(
    Platform.OS === 'ios'
      ? withQuery(buildConfiguration.APP_STORE_URL, 'action=write-review')
      : withQuery(buildConfiguration.PLAY_STORE_URL, PLAY_STORE_QUERY),
  );

/** The address of a store page can have a query already, such as its language. */
const withQuery = (page: string, query: string) =>
  `${page}${page.includes('?') ? '&' : '?'}${query}`;
