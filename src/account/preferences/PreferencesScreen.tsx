import { useTranslation } from '@/localisation/useTranslation';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { InsetGroupedListSection } from '@/ui/rows/InsetGroupedList';
import {
  InsetGroupedListSectionItem,
  InsetGroupedSectionItemType,
} from '@/ui/rows/InsetGroupedListSectionItem';
import { SettingsPage } from '../SettingsPage';

const ROWS = [
  ['push_notifications', 'PushNotificationSettings'],
  ['preferred_language', 'PreferredLanguage'],
  ['email_notifications', 'EmailNotificationSettings'],
  ['app_theme', 'ThemeSettings'],
] as const;

export function PreferencesScreen({ navigation }: ScreenProps<'Preferences'>) {
  const { t } = useTranslation();
  return (
    <SettingsPage>
      <InsetGroupedListSection>
        {ROWS.map(([name, route]) => (
          <InsetGroupedListSectionItem
            key={name}
            type={InsetGroupedSectionItemType.Label}
            label={t(`signed_in.preferences.${name}`)}
            description={t(`signed_in.preferences.${name}_description`)}
            onPress={() => navigation.navigate(route)}
          />
        ))}
      </InsetGroupedListSection>
    </SettingsPage>
  );
}
