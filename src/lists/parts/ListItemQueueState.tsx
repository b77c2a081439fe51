import { StyleSheet, View } from 'react-native';
import type { ListItemContainer } from '@/api/records/listItems';
import { useTranslation } from '@/localisation/useTranslation';
import { isQueueListItemContainer } from '@/state/transactions/listItemRecords';
import { QueueListItemState } from '@/state/transactions/queueEntries';
import { Icon } from '@/ui/Icon';
import { useTheme } from '@/ui/theme/useTheme';

/** Marks a cell whose item waits in the offline queue, or was refused by the server. */
export function ListItemQueueState({ container }: { container: ListItemContainer }) {
  const { t } = useTranslation();
  const { icon } = useTheme().colors;
  const status = isQueueListItemContainer(container) && container.queue_info.status;
  const hasFailed = status === QueueListItemState.Error;
  if (!hasFailed && status !== QueueListItemState.Pending) return null;

  return (
    <View
      role="img"
      aria-label={t(hasFailed ? 'warnings.sync_error' : 'warnings.offline_message')}
      style={styles.corner}
    >
      <Icon
        name={hasFailed ? 'syncError' : 'syncPending'}
        size={16}
        color={(hasFailed ? icon.error : icon.pending).foreground}
        strokeWidth={2.5}
      />
    </View>
  );
}

const styles = StyleSheet.create({ corner: { position: 'absolute', top: 10, start: 10 } });
