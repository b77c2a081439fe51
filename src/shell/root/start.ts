import { delay } from 'es-toolkit/promise';
import { reportUnexpected } from '@/api/reportUnexpected';
import { changeLanguage } from '@/localisation/i18n';
import { getAppLanguage } from '@/localisation/useAppLanguage';
import { loadFonts } from '@/platform/device/fonts';
import { lockPortrait } from '@/platform/device/orientation';
import { ErrorLogger } from '@/platform/services/crashReports';
import { appLanguageSettingSelector } from '@/state/slices/appSettings';
import type { AppStore } from '@/state/store';
import { firstScreenSelector } from '../navigation/firstScreens';

const PATIENCE_MS = 3000;

/** Ends once the first screen can show what it should, behind the splash screen. Never fails. */
export async function start({ persistor, getState }: AppStore) {
  const looks = [
    loadFonts().catch(reportUnexpected),
    // Some devices, tablets above all, refuse to lock the orientation.
    lockPortrait().catch(() => undefined),
  ];
  await persistor?.restored;
  ErrorLogger.setUser(getState().user);
  const language = changeLanguage(getAppLanguage(appLanguageSettingSelector(getState()))).catch(
    reportUnexpected,
  );
  const firstScreen = firstScreenSelector(getState()).load().catch(reportUnexpected);
  // Better in another font or in English than not at all.
  await Promise.race([Promise.all([language, firstScreen, ...looks]), delay(PATIENCE_MS)]);
}
