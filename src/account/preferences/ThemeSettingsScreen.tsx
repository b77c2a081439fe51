import { useTranslation } from '@/localisation/useTranslation';
import { AppTheme } from '@/state/slices/appSettings';
import { useAppSettings } from '@/state/useAppSettings';
import { InsetGroupedListSection } from '@/ui/rows/InsetGroupedList';
import {
  InsetGroupedListSectionItem,
  InsetGroupedSectionItemType,
} from '@/ui/rows/InsetGroupedListSectionItem';
import { SettingsPage } from '../SettingsPage';

export function ThemeSettingsScreen() {
  const { t } = useTranslation();
  const { appSettings, updateAppSettings } = useAppSettings();
  return (
    <SettingsPage>
      <InsetGroupedListSection
        role="radiogroup"
        excerpt={t('signed_in.theme_settings.explanation')}
      >
        {Object.values(AppTheme).map((theme) => (
          <InsetGroupedListSectionItem
            key={theme}
            type={InsetGroupedSectionItemType.Option}
            label={t(`signed_in.theme_settings.${theme}`)}
            selected={theme === appSettings.theme}
            onPress={() => updateAppSettings({ theme })}
          />
        ))}
      </InsetGroupedListSection>
    </SettingsPage>
  );
}
