import { delay } from 'es-toolkit/promise';
import { askForUserThunk } from '@/account/thunks';
import { apiClient } from '@/api/apiClient';
import { reportUnexpected } from '@/api/reportUnexpected';
import { TokenStorage } from '@/api/tokenStorage';
import { changeLanguage } from '@/localisation/i18n';
import { getAppLanguage } from '@/localisation/useAppLanguage';
import { loadFonts } from '@/platform/device/fonts';
import { lockPortrait } from '@/platform/device/orientation';
import { ErrorLogger } from '@/platform/services/crashReports';
import { onceAfterInstall } from '@/platform/storage/installation';
import { appLanguageSettingSelector } from '@/state/slices/appSettings';
import type { AppStore } from '@/state/store';
import { startsOnLaterScreenSelector } from '../navigation/firstScreens';
import { isSignedInSelector } from '../navigation/isSignedInSelector';
import { loadLaterScreens, preloadLaterScreens } from '../navigation/laterScreen';

const PATIENCE_MS = 3000;
const PATIENCE_FOR_USER_MS = 10_000;

/** Runs behind the splash screen and resolves when the first screen can render. Never rejects. */
export async function start(store: AppStore) {
  const { persistor, getState } = store;
  const looks = [loadFonts().catch(reportUnexpected), lockPortrait()];
  await persistor?.restored;
  // On iOS the token outlives the app, and would sign the last user in again after a reinstall.
  await onceAfterInstall(async () => {
    if (!isSignedInSelector(getState())) await TokenStorage.resetToken();
  }).catch(reportUnexpected);
  ErrorLogger.setUser(getState().user);
  const language = changeLanguage(getAppLanguage(appLanguageSettingSelector(getState()))).catch(
    reportUnexpected,
  );
  const firstScreen =
    startsOnLaterScreenSelector(getState()) && loadLaterScreens().catch(reportUnexpected);
  const user = restoreUser(store).catch(reportUnexpected);
  preloadLaterScreens();
  await Promise.all([
    // On a slow network, start with a fallback font or in English rather than not at all.
    Promise.race([Promise.all([language, firstScreen, ...looks]), delay(PATIENCE_MS)]),
    Promise.race([user, delay(PATIENCE_FOR_USER_MS)]),
  ]);
}

/**
 * The stored user can be unreadable while the token is not. The launch URL is read only once, and the
 * signed-out link table would drop it.
 */
async function restoreUser({ dispatch, getState }: AppStore) {
  if (isSignedInSelector(getState()) || !(await apiClient.hasToken())) return;
  await dispatch(askForUserThunk((calls) => calls.currentUser()));
}
