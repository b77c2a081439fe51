import { useTranslation } from '@/localisation/useTranslation';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useAppSelector } from '@/state/hooks';
import { InsetGroupedListSection } from '@/ui/rows/InsetGroupedList';
import {
  InsetGroupedListSectionItem,
  InsetGroupedSectionItemType,
} from '@/ui/rows/InsetGroupedListSectionItem';
import { SettingsPage } from '../SettingsPage';
import { ConnectedAccounts } from './ConnectedAccounts';

const PASSWORD_MASK = Array(11).fill('•').join('  ');

export function LoginMethodsScreen({ navigation }: ScreenProps<'LoginMethods'>) {
  const { t } = useTranslation();
  const email = useAppSelector((state) => state.user.email);
  return (
    <SettingsPage>
      <InsetGroupedListSection title={t('signed_in.login_methods.zelvanto_account')}>
        <InsetGroupedListSectionItem
          type={InsetGroupedSectionItemType.Value}
          label={t('input_placeholders.mail')}
          value={email}
          onPress={() => navigation.navigate('ChangeEmail')}
        />
        <InsetGroupedListSectionItem
          type={InsetGroupedSectionItemType.Value}
          label={t('input_placeholders.password')}
          value={PASSWORD_MASK}
          onPress={() => navigation.navigate('ChangePassword')}
        />
      </InsetGroupedListSection>
      <ConnectedAccounts />
    </SettingsPage>
  );
}
