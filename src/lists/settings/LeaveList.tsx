import type { List } from '@/api/records/lists';
import { useTranslation } from '@/localisation/useTranslation';
import { analytics } from '@/platform/services/analytics';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useActionSheet } from '@/ui/dialogs/useActionSheet';
import {
  InsetGroupedListSectionItem,
  InsetGroupedSectionItemType,
} from '@/ui/rows/InsetGroupedListSectionItem';
import { listEventProperties } from '../listEventProperties';
import { useLeaveList } from '../useLeaveList';

export function LeaveList({ list }: { list: List }) {
  const { t } = useTranslation();
  const { showFailure } = useNotificationToast();
  const { actionSheet, showActionSheet } = useActionSheet();
  const { leaveList, isLeaving } = useLeaveList(showActionSheet, {
    onLeft: () => analytics.logEvent('list_leave', listEventProperties(list)),
    onFailure: () => showFailure(t('toasts.error')),
  });

  return (
    <>
      <InsetGroupedListSectionItem
        type={InsetGroupedSectionItemType.Label}
        icon={{ source: 'leave' }}
        label={t('web.list.leave')}
        destructive
        arrow={false}
        loading={isLeaving}
        onPress={() => isLeaving || leaveList(list.id, list.name)}
      />
      {actionSheet}
    </>
  );
}
