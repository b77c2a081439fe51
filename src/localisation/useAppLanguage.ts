import { deviceLocales } from '@/platform/device/deviceLocale';
import { useAppSelector } from '@/state/hooks';
import { appLanguageSettingSelector } from '@/state/slices/appSettings';
import {
  DEFAULT_COUNTRY_CODE,
  DEFAULT_LANGUAGE_CODE,
  DEFAULT_LANGUAGE_TAG,
  getIETFLanguageTag,
  type LanguageTag,
} from './registry';

/** Resolves the language setting: "auto" means the device's language. */
export function getAppLanguage(setting: string): LanguageTag {
  if (setting !== 'auto') return setting as LanguageTag;

  const [locale] = deviceLocales();
  return getIETFLanguageTag(
    locale?.languageTag || DEFAULT_LANGUAGE_TAG,
    locale?.languageCode || DEFAULT_LANGUAGE_CODE,
    locale?.regionCode || DEFAULT_COUNTRY_CODE,
    locale?.languageScriptCode ?? '',
  );
}

export function useAppLanguage() {
  // The device's language can change between two renders.
  'use no memo';
  return getAppLanguage(useAppSelector(appLanguageSettingSelector));
}
