import { useTranslation } from '@/localisation/useTranslation';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { Button, ButtonVariant } from '@/ui/Button';
import { InsetGroupedListSection } from '@/ui/rows/InsetGroupedList';
import {
  InsetGroupedListSectionItem,
  InsetGroupedSectionItemType,
} from '@/ui/rows/InsetGroupedListSectionItem';
import { useAskForRating } from '../useAskForRating';
import { useLogout } from '../useLogout';

export function AccountSettings() {
  const navigation = useAppNavigation();
  const { t } = useTranslation();
  const { openRateInStore } = useAskForRating();
  const { logout, loading } = useLogout();
  return (
    <>
      <InsetGroupedListSection>
        <InsetGroupedListSectionItem
          type={InsetGroupedSectionItemType.Label}
          icon={{ source: 'bankCard' }}
          label={t('signed_in.payment_methods.payment_methods')}
          onPress={() => navigation.navigate('PaymentMethods')}
        />
      </InsetGroupedListSection>
      <InsetGroupedListSection>
        <InsetGroupedListSectionItem
          type={InsetGroupedSectionItemType.Label}
          icon={{ source: 'settings' }}
          label={t('signed_in.account.preferences')}
          onPress={() => navigation.navigate('Preferences')}
        />
      </InsetGroupedListSection>
      <InsetGroupedListSection>
        <InsetGroupedListSectionItem
          type={InsetGroupedSectionItemType.Label}
          icon={{ source: 'info' }}
          label={t('signed_in.account.info')}
          onPress={() => navigation.navigate('GeneralInfo')}
        />
        <InsetGroupedListSectionItem
          type={InsetGroupedSectionItemType.Label}
          icon={{ source: 'star' }}
          label={t('signed_in.account.ask_for_rating')}
          onPress={openRateInStore}
        />
      </InsetGroupedListSection>
      <Button variant={ButtonVariant.Tertiary} loading={loading} onPress={() => logout(true)}>
        {t('general.logout')}
      </Button>
    </>
  );
}
