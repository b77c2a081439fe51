import { StyleSheet } from 'react-native';
import { wpUrl } from '@/api/configuration';
import type { PlainKey } from '@/localisation/keys';
import { useTranslation } from '@/localisation/useTranslation';
import { deviceInfo } from '@/platform/device/deviceInfo';
import { openOutsideUrl } from '@/shell/routing/openOutsideUrl';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { Logo } from '@/ui/Logo';
import { InsetGroupedListSection } from '@/ui/rows/InsetGroupedList';
import {
  InsetGroupedListSectionItem,
  InsetGroupedSectionItemType,
} from '@/ui/rows/InsetGroupedListSectionItem';
import { Text } from '@/ui/Text';
import { SettingsPage } from '../SettingsPage';
import { supportMailUrl } from './supportMail';

const RELEASE_TAG = '1.0.322';

export function GeneralInfoScreen({ navigation }: ScreenProps<'GeneralInfo'>) {
  const { t } = useTranslation();
  const { appVersion, buildNumber } = deviceInfo;
  // The addresses are texts, so that each language can have its own pages.
  const site = { url: wpUrl };

  const inApp = (titleKey: PlainKey, contentUrlKey: string) => ({
    type: InsetGroupedSectionItemType.Label,
    label: t(titleKey),
    onPress: () => navigation.navigate('GenericGeneralInfoContent', { titleKey, contentUrlKey }),
  });
  const outside = (titleKey: PlainKey, url: string) => ({
    type: InsetGroupedSectionItemType.Label,
    label: t(titleKey),
    onPress: () => openOutsideUrl(url),
  });

  return (
    <SettingsPage>
      <InsetGroupedListSection>
        <InsetGroupedListSectionItem
          icon={{ source: <Logo size={20} /> }}
          {...inApp('signed_in.info.about_title', t('signed_in.info.about_url_mobile', site))}
        />
        <InsetGroupedListSectionItem
          icon={{ source: 'help' }}
          {...outside('signed_in.info.help_title', t('signed_in.info.help_url', site))}
        />
        <InsetGroupedListSectionItem
          icon={{ source: 'earth' }}
          {...inApp(
            'signed_in.info.help_us_translate_title',
            t('signed_in.info.help_us_translate_url', site),
          )}
        />
        <InsetGroupedListSectionItem
          icon={{ source: 'email' }}
          {...outside('signed_in.help.mail_support_title', supportMailUrl())}
        />
      </InsetGroupedListSection>
      <InsetGroupedListSection>
        <InsetGroupedListSectionItem
          icon={{ source: 'terms' }}
          {...outside(
            'signed_in.info.terms_of_use_title',
            t('signed_in.info.terms_of_use_url', site),
          )}
        />
        <InsetGroupedListSectionItem
          icon={{ source: 'privacy' }}
          {...outside(
            'signed_in.info.privacy_policy_title',
            t('signed_in.info.privacy_policy_url', site),
          )}
        />
      </InsetGroupedListSection>
      <Text size={12} color="secondary" centered style={styles.footer}>
        {`${t('signed_in.info.zelvanto')} Version = ${appVersion}, Build = ${buildNumber}, Tag = ${RELEASE_TAG}`}
      </Text>
    </SettingsPage>
  );
}

const styles = StyleSheet.create({ footer: { marginTop: 'auto' } });
