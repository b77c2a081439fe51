import { useState } from 'react';
import { useTranslation } from '@/localisation/useTranslation';
import { analytics } from '@/platform/services/analytics';
import { useDirectErrorHandler } from '@/shell/errors/useDirectErrorHandler';
import { useAppSelector } from '@/state/hooks';
import { InsetGroupedListSection } from '@/ui/rows/InsetGroupedList';
import {
  InsetGroupedListSectionItem,
  InsetGroupedSectionItemType,
} from '@/ui/rows/InsetGroupedListSectionItem';
import { SettingsPage } from '../SettingsPage';
import { useUser } from '../useUser';

export function EmailNotificationSettingsScreen() {
  const { t } = useTranslation();
  const { handleError } = useDirectErrorHandler();
  const user = useAppSelector((state) => state.user);
  const { updateUser } = useUser();
  const [unsaved, setUnsaved] = useState<boolean>();

  async function subscribe(isSubscribed: boolean) {
    setUnsaved(isSubscribed);
    try {
      await updateUser({ id: user.id, subscribed_for_updates: isSubscribed });
      analytics.logEvent('notification_settings_change', { product_updates: isSubscribed });
      analytics.setUserProperty('email_updates_enabled', String(isSubscribed));
    } catch (error) {
      handleError(error);
    }
    setUnsaved((latest) => (latest === isSubscribed ? undefined : latest));
  }

  return (
    <SettingsPage>
      <InsetGroupedListSection
        excerpt={t('signed_in.email_notification_setting.product_description')}
      >
        <InsetGroupedListSectionItem
          type={InsetGroupedSectionItemType.Switch}
          label={t('signed_in.email_notification_setting.product')}
          value={unsaved ?? user.subscribed_for_updates}
          onValueChange={subscribe}
        />
      </InsetGroupedListSection>
    </SettingsPage>
  );
}
