import { wpUrl } from '@/api/configuration';
import { useTranslation } from '@/localisation/useTranslation';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useShare } from '@/shell/toasts/useShare';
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
  const share = useShare();

  const tellFriend = () =>
    share({
      title: t('share.tell_a_friend_title'),
      message: `${t('share.tell_a_friend_message')} ${wpUrl}`,
    });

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
        <InsetGroupedListSectionItem
          type={InsetGroupedSectionItemType.Label}
          icon={{ source: 'tellFriend' }}
          label={t('signed_in.account.tell_a_friend')}
          onPress={tellFriend}
        />
      </InsetGroupedListSection>
      <Button variant={ButtonVariant.Tertiary} loading={loading} onPress={() => logout(true)}>
        {t('general.logout')}
      </Button>
    </>
  );
}
