import type { PropsWithChildren } from 'react';
import { translationsUrl } from '@/api/configuration';
import { reportUnexpected } from '@/api/reportUnexpected';
import { MarkedText } from '@/localisation/MarkedText';
import { IETF_LANGUAGE_TAGS, type LanguageTag, RESOURCES } from '@/localisation/registry';
import { useAppLanguage } from '@/localisation/useAppLanguage';
import { useTranslation } from '@/localisation/useTranslation';
import { systemSettings } from '@/platform/links/systemSettings';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useAppSettings } from '@/state/useAppSettings';
import { useAlert } from '@/ui/dialogs/useAlert';
import { InlineLink } from '@/ui/InlineLink';
import {
  InsetGroupedListSection,
  InsetGroupedListSectionExcerpt,
} from '@/ui/rows/InsetGroupedList';
import {
  InsetGroupedListSectionItem,
  InsetGroupedSectionItemType,
} from '@/ui/rows/InsetGroupedListSectionItem';
import { SettingsPage } from '../SettingsPage';

/** Leads to the system's language setting for the app or, without one, lists the languages. */
export function PreferredLanguageScreen({ navigation }: ScreenProps<'PreferredLanguage'>) {
  const { t } = useTranslation();
  const { showAlert } = useAlert();
  const appLanguage = useAppLanguage();
  const { updateAppSettings } = useAppSettings();

  function choose(language: LanguageTag) {
    updateAppSettings({ language });
    navigation.goBack();
  }

  function openSystemSettings() {
    // A language chosen from the list before an Android update would override the system's for good.
    updateAppSettings({ language: 'auto' });
    systemSettings.language.open().catch(reportUnexpected);
  }

  const excerpt = (
    <InsetGroupedListSectionExcerpt>
      <MarkedText textKey="signed_in.preferred_language.excerpt" tags={{ 0: TranslationsLink }} />
    </InsetGroupedListSectionExcerpt>
  );
  const isSystemSetting = systemSettings.language.exists();
  return (
    <SettingsPage>
      <InsetGroupedListSection role={isSystemSetting ? undefined : 'radiogroup'} excerpt={excerpt}>
        {isSystemSetting ? (
          <InsetGroupedListSectionItem
            type={InsetGroupedSectionItemType.Value}
            label={t('signed_in.preferences.preferred_language')}
            value={RESOURCES[appLanguage].name}
            onPress={() => showAlert('dialog.change_preferred_language', openSystemSettings)}
          />
        ) : (
          IETF_LANGUAGE_TAGS.map((language) => (
            <InsetGroupedListSectionItem
              key={language}
              type={InsetGroupedSectionItemType.Option}
              label={RESOURCES[language].name}
              selected={language === appLanguage}
              onPress={() => choose(language)}
            />
          ))
        )}
      </InsetGroupedListSection>
    </SettingsPage>
  );
}

const TranslationsLink = ({ children }: PropsWithChildren) => (
  <InlineLink url={translationsUrl}>{children}</InlineLink>
);
